import { storageGet, storageSet } from '@/platform/storage'
import { sameId, type Id } from '@/service/reply'
import { myDateFormat } from '../format/dates'
import { getPlogo } from '../session/displayNames'
import { currentCompanyId, currentProjectId } from '../session/workspace'

/** The lines that are more than a typed text, by the codes under which phones keep them. */
export const lineCode = { time: 11, place: 22, weather: 33, company: 99, logo: 66 } as const

/** One line of the watermark. */
export interface WaterMarkLine {
  label: string
  content: string
  show: boolean
  /** One of `lineCode`. */
  code?: number
  markLogoPath?: string
  /** When the weather was typed: it counts for that day. */
  day?: string
}

export interface WaterMarkOptions {
  /** The project department; 0 on the company side. */
  id: Id
  /** Tells the company sides apart. */
  company_id?: Id
  markTitle: string
  titleColor: string
  titleBackgroundColor: string
  contentBackgroundColor: string
  /** Of both grounds, as two hexadecimal digits. */
  alpha: string
  options: WaterMarkLine[]
}

const KEY = 'projectWatermark'
export const UNSET = '未设置'

export const today = () => myDateFormat('YYYY-mm-dd', new Date())

const savedOptions = () => storageGet<WaterMarkOptions[]>(KEY) || []

const isOfThisPlace = ({ id, company_id }: WaterMarkOptions) =>
  sameId(id, currentProjectId()) && (Number(id) > 0 || sameId(company_id, currentCompanyId()))

function newOptions(): WaterMarkOptions {
  return {
    id: currentProjectId(),
    company_id: currentCompanyId(),
    markTitle: storageGet('project_department_name') || '工程记录',
    titleColor: '#ffffff',
    titleBackgroundColor: '#0053CB',
    contentBackgroundColor: '#f4f4f4',
    alpha: 'B3',
    options: [
      {
        label: 'LOGO',
        content: '',
        show: true,
        code: lineCode.logo,
        markLogoPath: getPlogo() || '/static/app/logo.svg',
      },
      { label: '施工区域', content: UNSET, show: false },
      { label: '施工内容', content: UNSET, show: false },
      { label: '拍摄时间', content: '', show: true, code: lineCode.time },
      { label: '地   点', content: UNSET, show: true, code: lineCode.place },
      { label: '天   气', content: UNSET, show: true, code: lineCode.weather },
      { label: '施工单位', content: UNSET, show: true, code: lineCode.company },
    ],
  }
}

const withoutPast = (line: WaterMarkLine): WaterMarkLine =>
  line.code === lineCode.weather && line.day !== today() ? { ...line, content: UNSET } : line

/** The watermark of the current project department, or of the company side; made on first use. */
export function getWaterMarkOptions(): WaterMarkOptions {
  const known = savedOptions().find(isOfThisPlace)
  if (known) return { ...known, options: known.options.map(withoutPast) }
  const options = newOptions()
  storageSet(KEY, [...savedOptions(), options])
  return options
}

export function setWaterMarkOptions(changes: Partial<WaterMarkOptions>) {
  storageSet(
    KEY,
    savedOptions().map((options) => (isOfThisPlace(options) ? { ...options, ...changes } : options)),
  )
}
