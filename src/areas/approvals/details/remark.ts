import type { AttachmentRef } from '@/service/types/attachmentRef'

/** What somebody says about an application, with files. */
export interface Remark {
  text: string
  files: AttachmentRef[]
}

export const isSilent = ({ text, files }: Remark): boolean => !text && !files.length

export const noRemark = (): Remark => ({ text: '', files: [] })

/** As the service takes it. */
export const remarkFields = ({ text, files }: Remark) => ({
  remark: text,
  file: files.map(({ image }) => image).join(),
})
