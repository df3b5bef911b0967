import { explainDuring } from './permissionPrompt'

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
export const pickFiles = () => pick({})

/** Photos from one source, or from the one that the user chooses. */
export async function pickImages(source?: 'camera' | 'album', multiple = true): Promise<File[]> {
  const capture = source === 'camera' ? ({ capture: 'environment' } as const) : {}
  const photos = await explainDuring('image', () => pick({ accept: 'image/*', multiple, ...capture }))
  return photos.map(withOwnName)
}

export async function pickImage(source?: 'camera' | 'album'): Promise<File | undefined> {
  return (await pickImages(source, false))[0]
}

/** An iPhone calls every photo that it takes "image.jpg". */
function withOwnName(photo: File, position: number): File {
  const [, ending] = /^image(\.\w+)$/i.exec(photo.name) ?? []
  return ending ? new File([photo], `${Date.now() + position}${ending}`, { type: photo.type }) : photo
}
