/** A file that goes along with an approval. */
export interface AttachmentRef {
  name: string
  /** The stored address, also of a file that is no picture. */
  image: string
  /** In bytes. */
  size: number
}
