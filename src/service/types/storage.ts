/** Temporary access to the object storage, as its security service issues it. */
export interface StorageCredentials {
  AccessKeyId: string
  AccessKeySecret: string
  SecurityToken: string
  /** The moment they end, such as "2024-05-09T08:00:00.000Z". */
  Expiration: string
}
