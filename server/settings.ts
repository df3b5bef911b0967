/** Every setting can be given in the environment under the name beside it. */
export interface Settings {
  /** DATA_DIR: the folder of the database and the stored files. */
  dataDir: string
  /** SAMPLE_PASSWORD: the password of all sample accounts; a new one is made when it is empty. */
  samplePassword: string
  /** VITE_INVITE_INITIAL_PASSWORD: what the app sends as the password of everybody who registers on an invitation. */
  invitePassword: string
  /** WECHAT_APP_ID and WECHAT_SECRET: of the app as WeChat knows it; no sign-in with WeChat without them. */
  wechatAppId: string
  wechatSecret: string
  /** SERVICE_PHONE and SERVICE_CODE: the customer service's number and the address of its QR code picture. */
  servicePhone: string
  serviceCode: string
  /** SHOW_REFUSALS: prints whatever the service refuses, for whoever changes the app. */
  showRefusals: boolean
}

export function readSettings(environment: NodeJS.ProcessEnv): Settings {
  return {
    dataDir: environment.DATA_DIR || './data',
    samplePassword: environment.SAMPLE_PASSWORD ?? '',
    invitePassword: environment.VITE_INVITE_INITIAL_PASSWORD ?? '',
    wechatAppId: environment.WECHAT_APP_ID ?? '',
    wechatSecret: environment.WECHAT_SECRET ?? '',
    servicePhone: environment.SERVICE_PHONE ?? '',
    serviceCode: environment.SERVICE_CODE ?? '',
    showRefusals: Boolean(environment.SHOW_REFUSALS),
  }
}
