import type { PageRoute } from '@/app/navigation/pageTable'
import { $api } from '@/service/api'
import type { OfLedger } from '@/service/types/ledger'
import { RecordKind } from '@/areas/records/recordKinds'

/** Ledgers of labour and of machinery are the same pages; this is all that sets them apart. */
export interface LedgerKind {
  /** The application. */
  title: string
  /** What a priced type is called, and the units of its time and its number. */
  type: string
  dayUnit: string
  countUnit: string
  usesTitle: string
  /** Between the days and the hours of a line. */
  timeJoint: string
  titleHint: string
  recordKind: number
  /** The settings icon shows before the user's rights are known. */
  showsSettings?: boolean
  /** The editor says that a ledger was saved before it leaves. */
  saysSaved?: boolean
  /** Lines are sent without the name of their type. */
  leavesOutTypeName?: boolean
  /** The parameter that names the ledger of a type or of a usage record. */
  idParam: keyof OfLedger
  pages: Record<'details' | 'editor' | 'useEditor', PageRoute>
  operations: LedgerOperations
}

interface LedgerOperations {
  list: typeof $api.getEmploymentLedger
  details: typeof $api.getEmploymentLedgerDetails
  save: typeof $api.editEmploymentLedger
  remove: typeof $api.delEmploymentLedger
  addType: typeof $api.addWorkType
  removeType: typeof $api.delWorkType
  /** Where there is one, the types are sorted by hand. */
  sortTypes?: typeof $api.saveWorkTypeSort
  use: typeof $api.getEmploymentLedgerRecord
  saveUse: typeof $api.editEmploymentLedgerRecord
  removeUse: typeof $api.delEmploymentLedgerRecord
}

export const labourLedger: LedgerKind = {
  title: '用工台账',
  type: '工种',
  dayUnit: '工日',
  countUnit: '人',
  usesTitle: '用工记录',
  timeJoint: '日+加班',
  titleHint: '建议使用“提供商名称”做为台帐名称',
  recordKind: RecordKind.labourLedger,
  showsSettings: true,
  saysSaved: true,
  idParam: 'use_work_id',
  pages: {
    details: 'pages/project/workbench/employment_ledger/details',
    editor: 'pages/form/editEmploymentLedger',
    useEditor: 'pages/form/editEmploymentLedgerRecord',
  },
  operations: {
    list: $api.getEmploymentLedger,
    details: $api.getEmploymentLedgerDetails,
    save: $api.editEmploymentLedger,
    remove: $api.delEmploymentLedger,
    addType: $api.addWorkType,
    removeType: $api.delWorkType,
    sortTypes: $api.saveWorkTypeSort,
    use: $api.getEmploymentLedgerRecord,
    saveUse: $api.editEmploymentLedgerRecord,
    removeUse: $api.delEmploymentLedgerRecord,
  },
}

export const machineryLedger: LedgerKind = {
  title: '机械台账',
  type: '机械设备',
  dayUnit: '台班',
  countUnit: '台',
  usesTitle: '使用记录',
  timeJoint: '台班+',
  titleHint: '建议使用机械设备的“提供商名称”做为台帐名称',
  recordKind: RecordKind.machineryLedger,
  leavesOutTypeName: true,
  idParam: 'machinery_id',
  pages: {
    details: 'pages/project/workbench/mechanical_ledger/details',
    editor: 'pages/form/editMechanicalLedger',
    useEditor: 'pages/form/editMechanicalLedgerRecord',
  },
  operations: {
    list: $api.getMachineryLedger,
    details: $api.getMachineryLedgerDetails,
    save: $api.editMachineryLedger,
    remove: $api.delMachineryLedger,
    addType: $api.addMachineryType,
    removeType: $api.delMachineryType,
    use: $api.getMachineryLedgerRecord,
    saveUse: $api.editMachineryLedgerRecord,
    removeUse: $api.delMachineryLedgerRecord,
  },
}
