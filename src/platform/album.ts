/** What the shell of a phone knows of its photo album. */
interface AlbumShell {
  right(): Promise<PermissionState>
  /** Lets the phone ask the user; whether he agrees. */
  ask(): Promise<boolean>
}

/** A browser has none: it keeps pictures among the downloads, for which it asks nobody. */
const shell = () => (window as { albumShell?: AlbumShell }).albumShell

export const albumRight = async (): Promise<PermissionState> => (await shell()?.right()) ?? 'granted'

export const askForAlbum = async (): Promise<boolean> => (await shell()?.ask()) ?? true
