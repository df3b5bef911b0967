/** One file of an attachment list; records keep such lists as they are. */
export interface UploadItem {
  /** Unique within its list. */
  id: string
  name: string
  /** In bytes; 0 where it isn't known. */
  size: number
  /** The stored address once uploaded. */
  catalog: string
  /** "img" for pictures, otherwise a word such as "pdf" or "word". */
  fileType: string
  /** 0 waiting, 1 uploaded, 2 under way, 3 failed; stored lists hold it as a text or a number. */
  status: number | string
  loadProgress: number
  /** "snapshot" for a photo picked from an album. */
  from?: string
  file?: unknown
  rate?: string
  stTime?: number | string
  abortCheckpoint?: unknown
  /** Cancels the upload while it is under way. */
  client?: { abort: () => void } | null
}
