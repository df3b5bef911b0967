import type { Ref } from 'vue'

/** Puts the cursor into the first empty input of a dialog, once it has come to rest: phones open no keyboard before. */
export function focusSoon(dialog: Readonly<Ref<HTMLElement | null>>) {
  setTimeout(() => {
    const inputs = [...(dialog.value?.querySelectorAll<HTMLInputElement>('input, textarea') ?? [])]
    const input = inputs.find(({ value }) => !value) ?? inputs[0]
    input?.focus()
  }, 300)
}
