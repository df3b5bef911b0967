/*
 * Checks that page files, the route table and the applications agree, by comparing the files on
 * disk with the routes.
 */
import { readdirSync } from 'node:fs'
import { expect, expectTypeOf, test } from 'vitest'
import { applications } from '@/service/applications'
import { pageTable, type PageRoute } from './pageTable'

/**
 * "src/pages/login/login.vue" becomes "pages/login/login".
 */
const files = readdirSync('src/pages', { recursive: true, withFileTypes: true })
  .filter((file) => file.isFile())
  .map((file) => `${file.parentPath}/${file.name}`.replace(/^src\/|\.vue$/g, ''))

test('every page lies at a known route, or it would never open', () => {
  expect(files.filter((route) => !(route in pageTable))).toEqual([])
})

test('the compiler refuses a page that is not there', () => {
  expectTypeOf<'pages/nowhere'>().not.toExtend<PageRoute>()
})

// Without a record page the application's own page stands in. Routes outside the table are passed
// over, as loadPage has those drawn by the record books.
test('every application opens a page that is there', () => {
  const routes = applications.flatMap(({ page, record = page }) => [page, record])
  expect(routes.filter((route) => route in pageTable && !files.includes(route))).toEqual([])
})
