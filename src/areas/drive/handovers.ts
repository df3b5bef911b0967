import { handover } from '@/app/navigation/handover'
import type { Id } from '@/service/reply'
import type { SpaceMember } from './memberLevels'

// What the pages of the drive hand to each other.

/** The entries for which a new place is being chosen. */
export const entriesToMove = handover<Id[]>('move_dish_ids')

/** Who was chosen for a new space. */
export const chosenMembers = handover<SpaceMember[]>('selectData')

/** The space whose members can be let into one of its folders. */
export const spaceOfFolder = handover<Id>('root_id')
