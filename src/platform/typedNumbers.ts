const wide: Record<string, string> = { '．': '.', '。': '.', '－': '-', '，': ',' }

/** Chinese keyboards also write "１２．５". */
const narrow = (text: string) =>
  text.replace(/[０-９．。－，]/g, (sign) => wide[sign] ?? String.fromCharCode(sign.charCodeAt(0) - 0xfee0))

/** What is copied from a spreadsheet, such as "1,200.50 ". */
const grouped = /^\s*-?[1-9]\d{0,2}(,\d{3})+(\.\d+)?\s*$/

/** In a hurry people write ".5" and "5.". Among telephones a comma stands between two of them. */
const complete = (text: string, keyboard: string) =>
  (keyboard !== 'tel' && grouped.test(text) ? text.replace(/[,\s]/g, '') : text)
    .replace(/^(-?)\.(?=\d)/, '$10.')
    .replace(/^(-?\d+)\.$/, '$1')

/** Takes what people type where a number is wanted as the number that they mean. */
export function takeTypedNumbers() {
  function take(event: Event, meant: (text: string, keyboard: string) => string): boolean {
    const input = event.target
    if (!(input instanceof HTMLInputElement) || (event as InputEvent).isComposing) return false
    const keyboard = input.getAttribute('inputmode') ?? input.type
    if (!/decimal|numeric|tel/.test(keyboard)) return false
    const text = meant(input.value, keyboard)
    if (text === input.value) return false
    const caret = input.selectionStart
    input.value = text
    input.setSelectionRange(caret, caret)
    return true
  }
  // Before the fields themselves look at it.
  for (const name of ['compositionend', 'input']) {
    window.addEventListener(name, (event) => take(event, narrow), { capture: true })
  }
  // Once the field is left; while he types, "5." is the beginning of something.
  window.addEventListener(
    'change',
    (event) => take(event, complete) && event.target!.dispatchEvent(new Event('input', { bubbles: true })),
    { capture: true },
  )
}
