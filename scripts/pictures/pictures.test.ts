/*
 * Searches the sources of app and service for picture addresses and lists, with its file, each
 * name that has no entry in pictures.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import { pictures } from './pictures.ts'

const sources = ['src', 'server'].flatMap((folder) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((path) => join(folder, path)),
)

it('has every picture that the app and the service name', () => {
  // From "static/app/logo.png" the group takes "app/logo.png", the form of the keys in pictures.
  const missing = sources
    .filter((path) => /\.(ts|vue|css|json)$/.test(path))
    .flatMap((path) =>
      [...readFileSync(path, 'utf8').matchAll(/\bstatic\/([\w./-]+\.(?:png|svg))/g)]
        .filter(([, name = '']) => !(name in pictures))
        .map(([name]) => `${path}: ${name}`),
    )
  expect(missing).toEqual([])
})
