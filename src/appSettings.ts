import { version } from '../package.json'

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
  /** Of this build, as its release notes name it. */
  version,
  /** Where people get the app for a computer; empty while there is none, and they use it in the browser. */
  website: (env.VITE_WEBSITE as string | undefined) ?? '',
  /** The app's page in the store of iPhones; empty while there is none. */
  appStoreUrl: (env.VITE_APP_STORE_URL as string | undefined) ?? '',
  /** The password of an account that is made by an invitation, until its owner sets another. */
  inviteInitialPassword: env.VITE_INVITE_INITIAL_PASSWORD as string,
  /** The WeChat mini program that takes files out of chats. */
  wechatFileProgram: (env.VITE_WECHAT_FILE_PROGRAM as string | undefined) ?? '',
}
