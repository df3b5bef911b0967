const wide: Record<string, string> = { '．': '.', '。': '.', '－': '-', '，': ',' }

/** Chinese keyboards also write "１２．５". */
const narrow = (text: string) =>
  text.replace(/[０-９．。－，]/g, (sign) => wide[sign] ?? String.fromCharCode(sign.charCodeAt(0) - 0xfee0))

/** In a hurry people write ".5" and "5.". */
const complete = (text: string) => text.replace(/^(-?)\.(?=\d)/, '$10.').replace(/^(-?\d+)\.$/, '$1')

/** Takes what people type where a number is wanted as the number that they mean. */
export function takeTypedNumbers() {
  function take(event: Event, meant: (text: string) => string): boolean {
    const input = event.target
    if (!(input instanceof HTMLInputElement) || (event as InputEvent).isComposing) return false
    if (!/decimal|numeric|tel/.test(input.getAttribute('inputmode') ?? input.type)) return false
    const text = meant(input.value)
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
