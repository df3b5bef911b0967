/** Settings of a build; see .env for what each is. */
const env = import.meta.env

export const appSettings = {
  name: (env.VITE_APP_NAME as string | undefined) ?? '协作OA',
  /** Where the service lives; the app's own address when it isn't given. */
  serviceUrl: (env.VITE_SERVICE_URL as string | undefined) ?? location.origin,
  presenceUrl:
    (env.VITE_PRESENCE_URL as string | undefined) ?? `${location.origin.replace(/^http/, 'ws')}/presence`,
  mapKey: (env.VITE_MAP_KEY as string | undefined) ?? '',
  weatherKey: (env.VITE_WEATHER_KEY as string | undefined) ?? '',
}
