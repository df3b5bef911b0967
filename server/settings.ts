/** Every setting can be given in the environment under the name beside it. */
export interface Settings {
  /** DATA_DIR: the folder of the database and the stored files. */
  dataDir: string
  /** SAMPLE_PASSWORD: the password of all sample accounts; a new one is made when it is empty. */
  samplePassword: string
}

export function readSettings(environment: NodeJS.ProcessEnv): Settings {
  return {
    dataDir: environment.DATA_DIR || './data',
    samplePassword: environment.SAMPLE_PASSWORD ?? '',
  }
}
