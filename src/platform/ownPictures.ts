/** Pictures that this phone has uploaded itself, by their stored addresses: they needn't be fetched again. */
const kept = new Map<string, string>()

export function keepPicture(address: string, file: File) {
  if (file.type.startsWith('image/')) kept.set(address, URL.createObjectURL(file))
}

export const pictureSource = (address: string) => kept.get(address) ?? address
