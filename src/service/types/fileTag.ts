/** A named group of a record's files. */
export interface FileTag {
  sign: string
  files: TagFile[]
}

export interface TagFile {
  name: string
  /** The stored address. */
  path: string
  /** A word such as "pdf" or "img". */
  type: string
}

/** The files and pictures that a record carries side by side. */
export interface RecordAnnex {
  file_arr?: FileTag[]
  /** Stored addresses. */
  images_arr?: string[]
}
