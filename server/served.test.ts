/*
 * Searches the app's sources for calls on $api and expects a handler for each one that has a path
 * in operations.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { operations, type OperationName } from '../src/service/operations'
import { handlers } from './testing/anyCall'

const pathOf = (name: string) => operations[name as OperationName]?.path

test('the service serves every operation that the app calls', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((file) =>
    /\.(ts|vue)$/.test(file),
  )
  const called = files.flatMap((file) =>
    [...readFileSync(`src/${file}`, 'utf8').matchAll(/\$api\.(\w+)/g)].map(([, name]) => name!),
  )
  // Paths are compared, not names, so a handler listed under another operation with the same path
  // counts too.
  const served = new Set(Object.keys(handlers).map(pathOf))
  expect(called.filter((name) => pathOf(name) && !served.has(pathOf(name)))).toEqual([])
})
