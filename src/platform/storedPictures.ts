import { appSettings } from '@/appSettings'

/** Pictures that this phone has uploaded itself, by their stored addresses: they needn't be fetched again. */
const kept = new Map<string, string>()

export function keepPicture(address: string, file: File) {
  if (file.type.startsWith('image/')) kept.set(address, URL.createObjectURL(file))
}

export const pictureSource = (address: string) => kept.get(address) ?? address

/** A small copy, which the object storage makes by itself; photos of a site are several MB each. */
export function thumbnailOf(address: string): string {
  const isInBucket = address.startsWith(appSettings.storageUrl)
  return kept.get(address) ?? (isInBucket ? `${address}?x-oss-process=image/resize,w_320` : address)
}
