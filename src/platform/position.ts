import { explainDuring } from './permissionPrompt'

/** Where the phone is; undefined when the user or the browser doesn't tell. */
export const currentPosition = (): Promise<GeolocationCoordinates | undefined> =>
  explainDuring(
    'position',
    () =>
      new Promise((resolve) => {
        if (!('geolocation' in navigator)) return resolve(undefined)
        navigator.geolocation.getCurrentPosition(
          ({ coords }) => resolve(coords),
          () => resolve(undefined),
          { enableHighAccuracy: true, timeout: 10_000, maximumAge: 60_000 },
        )
      }),
  )
