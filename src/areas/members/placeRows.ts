import { currentCompanyId, workspaceIds } from '@/app/session/workspace'
import { allPages } from '@/service/allPages'
import { $api } from '@/service/api'
import { succeeded, type Id } from '@/service/reply'
import { setChange } from '@/service/setChange'
import type { MemberRow } from './memberRow'
import { useMemberPicker } from './useMemberPicker'

/** A department or a group. */
export interface Place {
  id: Id
  name: string
}

/** A department of the company, or a group of a project department. */
export interface PlaceRow extends MemberRow {
  /** The name without the number of members. */
  tarName: string
}

export const toPlaceRow = (id: Id, tarName: string, num: number): PlaceRow => ({
  id,
  tarName,
  name: num ? `${tarName}(${num})` : tarName,
  sign: 'department',
})

async function departments(department_name: string) {
  const reply = await allPages((page) =>
    $api.getDepartment({ company_id: currentCompanyId(), department_name, ...page }),
  )
  if (!succeeded(reply)) return undefined
  return reply.data.data.map(({ id, name, num }) => ({
    ...toPlaceRow(id, name, num),
    name: `${name}(${num})`,
  }))
}

async function groups(keyword: string) {
  const reply = await allPages((page) => $api.getProjectGroup({ ...workspaceIds(), keyword, ...page }))
  return succeeded(reply)
    ? reply.data.data.map(({ group_id, name, num }) => toPlaceRow(group_id, name, num))
    : undefined
}

/** Ticks the places of one member, beginning with those where he is. */
export const usePlacePicker = (kind: 'departments' | 'groups', present: Id[] = []) =>
  useMemberPicker<PlaceRow>({
    load: kind === 'groups' ? groups : departments,
    multiple: true,
    searchBy: 'confirm',
    firstTicks: () => present,
  })

export const idsOf = (places: Pick<Place, 'id'>[]) => places.map(({ id }) => id).join(',')

export const placesChange = (before: Pick<Place, 'id'>[], after: Pick<Place, 'id'>[]) =>
  setChange(
    before.map(({ id }) => id),
    after.map(({ id }) => id),
  )
