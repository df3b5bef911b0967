import shapes from 'virtual:icon-shapes'
import type { IconName } from './iconNames'

/** An icon as the address of a picture, for controls that take pictures. One in a colour of its own is lightly filled. */
export function iconPicture(name: IconName, color?: string) {
  const svg =
    `<svg xmlns="http://www.w3.org/2000/svg" width="48" height="48" viewBox="0 0 48 48"` +
    ` color="${color ?? '#1b1f26'}" fill-opacity="${color ? 0.14 : 0}">${shapes[name]}</svg>`
  return `data:image/svg+xml,${encodeURIComponent(svg)}`
}
