import { explainBefore } from './permissionPrompt'

interface Choice {
  accept?: string
  multiple?: boolean
  capture?: 'environment'
}

// Kept here because a browser may forget an input that nothing holds while its chooser is open.
let input: HTMLInputElement

/** Call it straight after a tap; a cancelled choice is an empty one. */
function pick(choice: Choice): Promise<File[]> {
  input = Object.assign(document.createElement('input'), { type: 'file', multiple: true, ...choice })
  return new Promise((resolve) => {
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = () => resolve([])
    input.click()
  })
}

/** Files of any kind. */
export function pickFiles() {
  return pick({})
}

/** Photos from one source, or from the one that the user chooses. */
export function pickImages(source?: 'camera' | 'album') {
  explainBefore('image')
  return pick({ accept: 'image/*', ...(source === 'camera' && { capture: 'environment' }) })
}

export async function pickImage(source?: 'camera' | 'album'): Promise<File | undefined> {
  explainBefore('image')
  const [image] = await pick({
    accept: 'image/*',
    multiple: false,
    ...(source === 'camera' && { capture: 'environment' }),
  })
  return image
}
