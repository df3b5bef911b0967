/** The first beginning of a MIME type that fits gives the word for the kind of file. */
const kinds: [string, string][] = [
  // Drawings call themselves images, but no phone shows them as one.
  ['image/vnd.dwg', 'dwg'],
  ['image/vnd.dxf', 'dwg'],
  // Neither do most browsers show what iPhones store, nor scans.
  ['image/hei', 'file'],
  ['image/tiff', 'file'],
  ['image/', 'img'],
  ['video/', 'video'],
  ['audio/', 'video'],
  ['text/', 'txt'],
  ['application/pdf', 'pdf'],
  ['application/msword', 'word'],
  ['application/vnd.openxmlformats-officedocument.wordprocessingml.', 'word'],
  ['application/vnd.ms-excel', 'excel'],
  ['application/vnd.openxmlformats-officedocument.spreadsheetml.', 'excel'],
  ['application/vnd.ms-powerpoint', 'ppt'],
  ['application/vnd.openxmlformats-officedocument.presentationml.', 'ppt'],
  ['application/zip', 'zip'],
  ['application/x-rar-compressed', 'zip'],
  ['application/json', 'json'],
  ['application/javascript', 'js'],
  ['application/xml', 'html'],
  ['multipart/form-data', 'formData'],
]

export function getFileTypeByMime(mime: string): string {
  return kinds.find(([beginning]) => mime.startsWith(beginning))?.[1] ?? 'file'
}
