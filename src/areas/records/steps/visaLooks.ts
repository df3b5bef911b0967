import { sameId } from '@/service/reply'
import { APPROVED, DECLARED, DRAFT, DUE, FAULTY, visaStates, type VisaState } from '@/service/visaState'

/** A state of a visa sheet, with the tab that lists its sheets and the total above them. */
interface VisaLook {
  id: VisaState
  color: string
  tab: string
  total?: string
  sumColor?: string
}

/** In the order of the tabs. */
export const visaLooks: readonly VisaLook[] = [
  { id: DRAFT, color: '#666', tab: visaStates[DRAFT] },
  { id: DUE, color: '#ff6216', tab: visaStates[DUE], total: '待申报金额', sumColor: '#656565' },
  { id: DECLARED, color: '#15b86e', tab: '申报中', total: '申报金额', sumColor: '#155ddd' },
  { id: APPROVED, color: '#155ddd', tab: visaStates[APPROVED], total: '已审定金额', sumColor: '#00c567' },
  { id: FAULTY, color: 'red', tab: visaStates[FAULTY], total: '申报金额', sumColor: '#ff0000' },
]

export const visaLook = (state?: number) => visaLooks.find(({ id }) => sameId(id, state))

/** The `type` by which the list opens on the tab of a state. */
export const typeOf = (state: number) => state - 1

/** The place of the tab that a `type` names; the first when it names none. */
export const tabOf = (type?: string) =>
  Math.max(
    visaLooks.findIndex(({ id }) => typeOf(id) === Number(type)),
    0,
  )
