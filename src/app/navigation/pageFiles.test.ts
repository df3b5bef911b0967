import { readdirSync } from 'node:fs'
import { expect, test } from 'vitest'
import { pageTable } from './pageTable'

test('every page lies at a known route, or it would never open', () => {
  const files = readdirSync('src/pages', { recursive: true, withFileTypes: true }).filter((file) =>
    file.isFile(),
  )
  const routes = files.map((file) => `${file.parentPath}/${file.name}`.replace(/^src\/|\.vue$/g, ''))
  expect(routes.filter((route) => !(route in pageTable))).toEqual([])
})
