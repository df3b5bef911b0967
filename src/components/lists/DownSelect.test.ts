// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { createApp, nextTick } from 'vue'
import DownSelect, { type DownFilter } from './DownSelect.vue'

const options: DownFilter[] = [
  { name: '状态', type: 'radio', key: 'status', option: [{ id: 1, name: '已通过' }] },
  { name: '编号', type: 'input', key: 'code' },
]

async function tap(text: string) {
  // The choices of a radio filter aren't buttons, so they are found by their role.
  const buttons = [...document.querySelectorAll<HTMLElement>('button, [role=radio]')]
  buttons.find((button) => button.textContent?.trim() === text)!.click()
  await nextTick()
}

test('another filter keeps the panel open, the same one closes it, and values stay', async () => {
  const onConfirm = vi.fn()
  createApp(DownSelect, { options, onConfirm }).mount(document.body)
  const panel = () => document.querySelector('.panel')

  await tap('状态')
  await tap('已通过')
  // Switches filters without confirming; the status chosen before must survive this and the
  // closing below.
  await tap('编号')
  expect(panel()!.querySelector('input')).toBeTruthy()
  await tap('编号')
  expect(panel()).toBeNull()
  await tap('状态')
  await tap('确定')
  // Once only: neither choosing a value, nor switching, nor closing by a second tap may report
  // anything. The 1 is the id of the option, not its name.
  expect(onConfirm).toHaveBeenCalledExactlyOnceWith('status', 1)
  expect(panel()).toBeNull()
})
