/** Settings of a build, given in the environment or in a file `.env`. */
const env = import.meta.env

export const appSettings = {
  name: (env.VITE_APP_NAME as string | undefined) ?? '协作OA',
  /** Where the service lives; the app's own address when it isn't given. */
  serviceUrl: (env.VITE_SERVICE_URL as string | undefined) ?? location.origin,
  presenceUrl:
    (env.VITE_PRESENCE_URL as string | undefined) ?? `${location.origin.replace(/^http/, 'ws')}/presence`,
  /** The object storage, as "https://<bucket>.oss-<region>.aliyuncs.com"; the service's own when it isn't given. */
  storageUrl: (env.VITE_STORAGE_URL as string | undefined) ?? `${env.VITE_SERVICE_URL ?? ''}/files`,
  /** The WeChat mini program that takes files out of chats. */
  wechatFileProgram: (env.VITE_WECHAT_FILE_PROGRAM as string | undefined) ?? '',
}
