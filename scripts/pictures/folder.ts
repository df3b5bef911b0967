import { icon } from './drawing.ts'
import { iconShape } from './iconShape.ts'

type Drawing = (shape: string) => string

export const inColour =
  (ink: string): Drawing =>
  (shape) =>
    icon(shape, ink)

/** Pictures of one folder, each with the name of its icon in the set or with a shape of its own. */
export function folder<Path extends string, Name extends string>(
  path: Path,
  draw: Drawing,
  shapes: Record<Name, string>,
) {
  return Object.fromEntries(
    Object.entries<string>(shapes).map(([name, shape]) => [
      `${path}/${name}.png`,
      draw(shape.startsWith('<') ? shape : iconShape(shape)),
    ]),
  ) as Record<`${Path}/${Name}.png`, string>
}
