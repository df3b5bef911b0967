import { explainDuring } from './permissionPrompt'

interface Choice {
  accept?: string
  multiple?: boolean
  capture?: 'environment'
}

// Kept here because a browser may forget an input that nothing holds while its chooser is open.
let input: HTMLInputElement

const DOUBLE_CLICK = 500
let openedAt = 0
let answer: Promise<File[]>

/** Call it straight after a tap; a cancelled choice is an empty one, and so is that of the second tap of two. */
function pick(choice: Choice): Promise<File[]> {
  if (Date.now() - openedAt < DOUBLE_CLICK) return answer.then(() => [])
  openedAt = Date.now()
  input = Object.assign(document.createElement('input'), { type: 'file', multiple: true, ...choice })
  answer = new Promise<File[]>((resolve) => {
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = () => resolve([])
    input.click()
  }).finally(() => (openedAt = 0))
  return answer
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
  const { type, lastModified } = photo
  return ending ? new File([photo], `${Date.now() + position}${ending}`, { type, lastModified }) : photo
}
