import { openPages, type OpenPage } from './pageStack'
import { hasTypedKept } from './useKept'

const unsaved = new Map<OpenPage, () => boolean>()

/** Makes known whether a page has content that isn't saved; call the function that it returns when the page has gone. */
export function noteUnsaved(page: OpenPage, isChanged: () => boolean): () => void {
  unsaved.set(page, isChanged)
  return () => void unsaved.delete(page)
}

/** How many pages lie above the last one with content that isn't saved; 0 when there is none below. */
export function pagesAboveUnsaved(): number {
  const position = openPages.findLastIndex((page) => unsaved.get(page)?.())
  return position < 0 ? 0 : openPages.length - 1 - position
}

/** How far ← leads from the page on top: past all copies of it, but not past content below that isn't saved. */
export function pagesToLeave({ route }: OpenPage): number {
  const lastUnsaved = openPages
    .slice(0, -1)
    .findLastIndex((page) => unsaved.get(page)?.() ?? hasTypedKept(page))
  const firstCopy = openPages.findIndex((page, position) => position > lastUnsaved && page.route === route)
  return openPages.length - firstCopy
}
