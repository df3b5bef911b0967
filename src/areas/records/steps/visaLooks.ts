import { sameId } from '@/service/reply'
import {
  APPROVED,
  DECLARED,
  declaredStates,
  DRAFT,
  DUE,
  FAULTY,
  visaStates,
  type VisaState,
} from '@/service/visaState'

/** A state of a visa sheet, with the tab that lists its sheets and the total above them. */
interface VisaLook {
  color: string
  tab: string
  total?: string
  sumColor?: string
}

const looks: Record<VisaState, VisaLook> = {
  [DRAFT]: { color: '#666', tab: visaStates[DRAFT] },
  [DUE]: { color: '#ff6216', tab: visaStates[DUE], total: '待申报金额', sumColor: '#656565' },
  [DECLARED]: { color: '#15b86e', tab: '申报中', total: '申报金额', sumColor: '#155ddd' },
  [APPROVED]: { color: '#155ddd', tab: visaStates[APPROVED], total: '已审定金额', sumColor: '#00c567' },
  [FAULTY]: { color: 'red', tab: visaStates[FAULTY], total: '申报金额', sumColor: '#ff0000' },
}

/** In the order of the tabs. */
export const visaLooks = ([DRAFT, ...declaredStates] as const).map((id) => ({ id, ...looks[id] }))

export const visaLook = (state?: number) => visaLooks.find(({ id }) => sameId(id, state))

/** The `type` by which the list opens on the tab of a state. */
export const typeOf = (state: number) => state - 1

/** The place of the tab that a `type` names; the first when it names none. */
export const tabOf = (type?: string) =>
  Math.max(
    visaLooks.findIndex(({ id }) => typeOf(id) === Number(type)),
    0,
  )
