const kinds =
  'cad cxjz dui2 dwg excel file folder formData html image img js json mp3 mp4 pdf ppt ps rar txt video word yun zip'
const known = new Set(kinds.split(' '))

/** The picture of a kind of file; kinds without one of their own share the plain sheet. */
export const filePicture = (kind?: string) =>
  `/static/image/form/${kind && known.has(kind) ? kind : 'file'}.png`
