import { handover } from '@/app/navigation/handover'
import type { Id } from '@/service/reply'
import type { ExternalContactRecord } from '@/service/types/externalContact'
import type { MemberId, UserId } from '@/service/types/personIds'
import type { MemberRow } from './memberRow'
import type { PlaceRow } from './placeRows'

// What the pages about members hand to each other.

/** Whose rights are to be set. */
export const memberInQuestion = handover<MemberRow>('tarInfo')

/** Who is already in the department or the team that gets new members: by their user ids, or by their member ids. */
export const presentUsers = handover<UserId[]>('idArr')
export const presentMembers = handover<MemberId[]>('idList')

/** The department or group that gets new members. */
export const placeToFill = handover<Id>('department_id')

/** The departments or groups chosen for somebody who is being added. */
export const chosenPlaces = handover<PlaceRow[]>('post')

/** The contact outside the company that is to be changed. */
export const contactToEdit = handover<ExternalContactRecord>('memberData')
