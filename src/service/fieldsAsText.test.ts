/*
 * Plays the service's decoding against fieldsAsText to prove the round trip.
 */
import { expect, test } from 'vitest'
import { fieldsAsText } from './fieldsAsText'

test('a text keeps its signs on the way to the service', () => {
  const fields = [{ value: 'A&B+C 100%' }, { value: '折扣%26' }]
  const sent = fieldsAsText(fields)
  expect(sent).toContain('A%26B%2BC 100%')
  expect(JSON.parse(sent.replaceAll('%26', '&').replaceAll('%2B', '+'))).toEqual(fields)
})
