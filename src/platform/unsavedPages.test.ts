// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { open, openPages, relaunch, topPage } from './pageStack'
import { noteUnsaved, pagesToLeave } from './unsavedPages'

/** A star marks what isn't saved. */
test.each([
  { pages: 'home list details', leaves: 1 },
  { pages: 'home details list details', leaves: 3 },
  { pages: 'home details form* list details', leaves: 1 },
  { pages: 'home form* details list details', leaves: 3 },
  { pages: 'home details* list details', leaves: 1 },
  { pages: 'home details list details*', leaves: 3 },
])('← on the last page of "$pages" leads back by $leaves', ({ pages, leaves }) => {
  relaunch('start')
  pages.split(' ').forEach((name, number) => {
    open(name.replace('*', ''), { number })
    // Even a page without a star gets a function; its false keeps `pagesToLeave` from asking
    // `hasTypedKept`.
    noteUnsaved(topPage.value!, () => name.endsWith('*'))
  })
  // In "home form* details list details" the search for a copy starts above the form and finds the
  // lower details: 3. An unsaved page on top doesn't count, so the last case gives 3 too.
  expect(pagesToLeave(openPages.at(-1)!)).toBe(leaves)
})
