const kinds =
  'cad cxjz dui2 dwg excel file folder formData html image img js json mp3 mp4 pdf ppt ps rar txt video word yun zip'
const known = new Set(kinds.split(' '))

/** The picture of a kind of file; kinds without one of their own share the plain sheet. */
export const filePicture = (kind?: string) =>
  `/static/image/form/${kind && known.has(kind) ? kind : 'file'}.png`

const endings: Record<string, string> = {
  jpg: 'img',
  jpeg: 'img',
  png: 'img',
  gif: 'img',
  doc: 'word',
  docx: 'word',
  txt: 'txt',
  text: 'txt',
  xls: 'excel',
  xlsx: 'excel',
  pdf: 'pdf',
  ppt: 'ppt',
  pptx: 'ppt',
  zip: 'zip',
  ps: 'ps',
}

/** The kind of a file of which only the address or the name is kept. */
export function kindOfName(name: string): string {
  const ending = name.split('.').at(-1)!
  return Object.hasOwn(endings, ending) ? endings[ending]! : 'file'
}
