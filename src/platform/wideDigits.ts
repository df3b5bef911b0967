const wide: Record<string, string> = { '．': '.', '。': '.', '－': '-', '，': ',' }

/** Chinese keyboards also write "１２．５": where a number is typed it is taken as 12.5. */
export function takeWideDigits() {
  function take(event: Event) {
    const input = event.target
    if (!(input instanceof HTMLInputElement) || (event as InputEvent).isComposing) return
    if (!/decimal|numeric|tel/.test(input.getAttribute('inputmode') ?? input.type)) return
    const text = input.value.replace(
      /[０-９．。－，]/g,
      (sign) => wide[sign] ?? String.fromCharCode(sign.charCodeAt(0) - 0xfee0),
    )
    if (text === input.value) return
    const caret = input.selectionStart
    input.value = text
    input.setSelectionRange(caret, caret)
  }
  // Before the fields themselves look at it.
  for (const name of ['compositionend', 'input']) window.addEventListener(name, take, { capture: true })
}
