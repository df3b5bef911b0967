/** A mobile connection that moves nothing for so long is dead. */
const SILENCE = 30_000

interface Options {
  method?: string
  headers?: Record<string, string>
  content?: Blob
  responseType?: XMLHttpRequestResponseType
  signal?: AbortSignal
  onProgress?: (sent: number) => void
}

/**
 * Sends or gets a file. Unlike fetch it tells how much is sent, and it notices a dead connection. It always
 * fulfils; the status is 0 when there was no answer.
 */
export function transfer(
  address: string,
  { method = 'GET', headers = {}, content, responseType = '', signal, onProgress }: Options,
): Promise<XMLHttpRequest> {
  return new Promise((resolve) => {
    const request = new XMLHttpRequest()
    const stop = () => request.abort()
    let silence = setTimeout(stop, SILENCE)
    const hear = () => {
      clearTimeout(silence)
      silence = setTimeout(stop, SILENCE)
    }
    request.open(method, address)
    request.responseType = responseType
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value)
    request.onprogress = hear
    request.upload.onprogress = ({ loaded }) => {
      hear()
      onProgress?.(loaded)
    }
    request.onloadend = () => {
      clearTimeout(silence)
      signal?.removeEventListener('abort', stop)
      resolve(request)
    }
    signal?.addEventListener('abort', stop)
    request.send(content)
  })
}
