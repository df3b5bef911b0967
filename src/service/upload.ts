import { underVeil } from '@/platform/toast'
import { readBody, TIME_OUT } from './httpClient'

interface UploadContext {
  /** The service's address. */
  httpUrl: string
  vuex_token: string
}

interface UploadedFile {
  /** Where the phone keeps the file; in a browser an object URL. */
  filePath: string
  /** Goes along with the file. */
  formData?: Record<string, string>
}

/**
 * Gives one picture to the service itself. Unlike the other operations it fails: with the text that came in place
 * of an answer, or with what kept the file from being sent.
 */
export async function upload<Data>(context: UploadContext, file: UploadedFile): Promise<Data> {
  const text = await underVeil(send(context, file), '上传中')
  const answer = readBody(text)
  if (typeof answer !== 'object' || answer === null) throw text
  return answer as Data
}

async function send({ httpUrl, vuex_token }: UploadContext, { filePath, formData = {} }: UploadedFile) {
  const body = new FormData()
  for (const [name, value] of Object.entries(formData)) body.set(name, value)
  body.set('file', await (await fetch(filePath)).blob())
  const response = await fetch(`${httpUrl}/api/common/uploadImg`, {
    method: 'POST',
    headers: { token: vuex_token },
    body,
    signal: AbortSignal.timeout(TIME_OUT),
  })
  return response.text()
}
