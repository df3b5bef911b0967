import { sameId } from '@/service/reply'

/** A state of a visa sheet, with the tab that lists its sheets and the total above them. */
export interface VisaState {
  /** What the column `check_status2` holds. */
  id: number
  name: string
  color: string
  tab: string
  total?: string
  sumColor?: string
}

export const DRAFT = 5
export const APPROVED = 3
export const FAULTY = 4

/** In the order of the tabs. */
export const visaStates: readonly VisaState[] = [
  { id: DRAFT, name: '草稿', color: '#666', tab: '草稿' },
  { id: 1, name: '待申报', color: '#ff6216', tab: '待申报', total: '待申报金额', sumColor: '#656565' },
  { id: 2, name: '已申报', color: '#15b86e', tab: '申报中', total: '申报金额', sumColor: '#155ddd' },
  { id: APPROVED, name: '已审定', color: '#155ddd', tab: '已审定', total: '已审定金额', sumColor: '#00c567' },
  { id: FAULTY, name: '异常', color: 'red', tab: '异常', total: '申报金额', sumColor: '#ff0000' },
]

export const visaState = (id?: number) => visaStates.find((state) => sameId(state.id, id))
