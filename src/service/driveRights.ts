/** What somebody may do in a space or a folder of the drive, from the most to the least; each includes those after it. */
export const driveRights = ['super_admin', 'admin_dish_id', 'edit_dish_id', 'download_dish_id'] as const

export type DriveRight = (typeof driveRights)[number]

/** The place of a right among them. */
export type DriveMemberLevel = 0 | 1 | 2 | 3

/** The one who has made the space; nobody changes or takes away what he may do. */
export const OWNS = 0
/** Also says who else may come in, and how far. */
export const ADMINISTERS = 1
/** Adds, changes and deletes files and folders. */
export const EDITS = 2
export const DOWNLOADS = 3

/** A text that is none of them stands for the least. */
export function levelOf(right: string | undefined): DriveMemberLevel {
  const level = driveRights.indexOf(right as DriveRight)
  return level < 0 ? DOWNLOADS : (level as DriveMemberLevel)
}
