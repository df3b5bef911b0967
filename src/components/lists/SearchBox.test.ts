// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { createApp, h, nextTick, ref } from 'vue'
import SearchBox from './SearchBox.vue'

function openBox(asTyped: boolean) {
  const word = ref('')
  const searched: string[] = []
  const place = document.createElement('div')
  createApp(() =>
    h(SearchBox, {
      asTyped,
      modelValue: word.value,
      'onUpdate:modelValue': (text: string) => (word.value = text),
      // Notes the word as the host has it at that moment, so a search that fired before the model
      // was updated would record the old one.
      onSearch: () => searched.push(word.value),
    }),
  ).mount(place)
  const input = place.querySelector('input')!
  const type = (text: string) => {
    input.value = text
    input.dispatchEvent(new Event('input'))
  }
  const confirm = () => input.dispatchEvent(new KeyboardEvent('keypress', { keyCode: 13 }))
  return { word, searched, type, confirm }
}

test('a word that is still being typed narrows nothing', () => {
  const { word, searched, type, confirm } = openBox(false)
  type('钢筋')
  expect([word.value, searched]).toEqual(['', []])
  confirm()
  expect([word.value, searched]).toEqual(['钢筋', ['钢筋']])
})

test('once it is emptied letter by letter, or has nothing but blanks, all rows come back', async () => {
  // A single blank must end like an empty input, as a search for the empty word.
  for (const last of ['', ' ']) {
    const { searched, type, confirm } = openBox(false)
    type('钢')
    confirm()
    // Lets the box take in the confirmed word before it is emptied.
    await nextTick()
    type(last)
    // The second search comes without a confirm, unlike that for a word still being typed.
    expect(searched).toEqual(['钢', ''])
  }
})

test('blanks around a word count for nothing, those within it do', () => {
  const { searched, type, confirm } = openBox(false)
  type(' M 5 ')
  confirm()
  // Only the outer blanks go: " M 5 " is searched as "M 5".
  expect(searched).toEqual(['M 5'])
})

test('or else each letter searches', () => {
  const { searched, type } = openBox(true)
  type('钢')
  type('钢筋')
  // Two inputs give two searches, with no confirm and no waiting in between.
  expect(searched).toEqual(['钢', '钢筋'])
})
