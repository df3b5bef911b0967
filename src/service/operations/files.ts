import type { StorageCredentials } from '../types/storage'
import { post, type Nothing } from './operation'

/** Storage of files. */
export const files = {
  uploadFile: post('/api/common/uploadFile'),
  getAliSettings: post<Nothing, StorageCredentials>('/api/oss/getStsToken'),
}
