import type { Params } from '../httpClient'
import type { StorageCredentials } from '../types/storage'
import { post } from './operation'

/** Storage of files. */
export const files = {
  uploadFile: post('/api/common/uploadFile'),
  getAliSettings: post<Params, StorageCredentials>('/api/oss/getStsToken'),
}
