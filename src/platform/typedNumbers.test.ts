// @vitest-environment happy-dom
import { beforeAll, expect, test } from 'vitest'
import { takeTypedNumbers } from './typedNumbers'

// Once for the whole file, since each further call would add another set of listeners to window.
beforeAll(takeTypedNumbers)

// "1,20" and "0,125" stay as they are: `grouped` wants three digits after each comma and no zero
// in front.
test.each([
  ['decimal', '1,200.50 ', '1200.50'],
  ['decimal', '-1,234,567', '-1234567'],
  ['decimal', '１，２００．５', '1200.5'],
  ['decimal', '1,20', '1,20'],
  ['decimal', '0,125', '0,125'],
  ['decimal', '.5', '0.5'],
  ['tel', '801,802', '801,802'],
  ['text', '1,200', '1,200'],
])('a field with the %s keyboard takes "%s" as "%s" once it is left', (keyboard, typed, meant) => {
  const input = document.createElement('input')
  input.setAttribute('inputmode', keyboard)
  document.body.append(input)
  let heard = ''
  input.addEventListener('input', () => (heard = input.value))
  input.value = typed
  // `input` makes "１，２００．５" into "1,200.5"; `change` then makes it "1200.5" and sends a further
  // `input`, from which `heard` learns the final text.
  for (const name of ['input', 'change']) input.dispatchEvent(new Event(name, { bubbles: true }))
  expect([input.value, heard]).toEqual([meant, meant])
})
