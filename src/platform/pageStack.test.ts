// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest'
import { drawAhead, open, openPages, pageAhead, relaunch } from './pageStack'

beforeEach(() => {
  // Has to come before `drawAhead`, since `relaunch` empties `pageAhead`.
  relaunch('pages/login/login')
  drawAhead('pages/project/index')
})

test('what was drawn ahead is opened as it is, wherever the user has gone meanwhile', () => {
  const drawn = pageAhead.value
  open('pages/login/register/register')
  relaunch('pages/project/index')
  expect(openPages).toHaveLength(1)
  // The same object, not merely an equal address: a new page would have another key.
  expect(openPages[0]).toBe(drawn)
  expect(pageAhead.value).toBeUndefined()
})

test('what was drawn ahead goes when another page is opened in its place', () => {
  // This address differs from the drawn one, so `relaunch` makes a new page.
  relaunch('pages/bloc/index')
  expect(openPages.map(({ route }) => route)).toEqual(['pages/bloc/index'])
  expect(pageAhead.value).toBeUndefined()
})
