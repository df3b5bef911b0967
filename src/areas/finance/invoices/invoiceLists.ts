/*
 * Fetches invoices or their folders and turns each record into the contents of a list card. The
 * caller's query is spread last in loadInvoices, so it can replace the defaults there, such as 15
 * to a page. Cards of invoices go through toInvoice and share its rules for columns and fields,
 * while a folder's card reads the record itself, along with the sums and counts grouped under it.
 */
import { yuan } from '@/app/format/money'
import { workspaceIds } from '@/app/session/workspace'
import { readFields } from '@/areas/forms/readFields'
import { lastChange, type RecordCardContent, type RowLook } from '@/areas/records/recordBook'
import { $api } from '@/service/api'
import type { FormRecord, FormRecordList, RecordQuery } from '@/service/types/formRecord'
import { signedState, toInvoice, typeBadge, withTax } from './invoice'

/** Invoices or their folders, with what all that match add up to. */
export const loadInvoices = (query: Pick<RecordQuery, 'title'> & Partial<RecordQuery>) =>
  $api.getFormList({
    keyword: '',
    ...workspaceIds(),
    pagesize: 15,
    sum_value: 'check_status',
    count_value: 'cost_num',
    group_sum_type: 3,
    ...query,
  })

export const recordsIn = ({ data }: FormRecordList): FormRecord[] => data

/** Stands out from what is said around it. */
const strong: RowLook = { color: 'var(--text)' }

/**
 * Missing counts and sums are taken as 0. A kind that counts 0 gets no mark, so three special
 * invoices and no ordinary ones leave just "专票 3", while the amount row is there even for an empty
 * folder.
 */
export function folderCard(folder: FormRecord): RecordCardContent {
  const { group_sum_50: sums, group_count_50: counts } = folder
  const marks = [
    { count: counts?.zhuanyong ?? 0, name: '专票', color: '#019901' },
    { count: counts?.putong ?? 0, name: '普票', color: '#155ddd' },
  ]
  return {
    title: readFields(folder.data_object)('发票夹名称'),
    marks: marks
      .filter(({ count }) => count > 0)
      .map(({ name, count, color }) => ({ text: `${name} ${count}`, color })),
    rows: [
      ['价税合计', withTax(sums?.price_1 ?? 0, sums?.price_2 ?? 0), strong],
      ['最新发票', folder.updatetime_str],
    ],
  }
}

/**
 * Uses the long badge, which shows the rate of special invoices only; an empty date or folder
 * becomes a dash.
 */
export function receivedCard(record: FormRecord): RecordCardContent {
  const invoice = toInvoice(record)
  return {
    badge: typeBadge(invoice),
    title: invoice.date || '-',
    amount: { text: yuan(invoice.amount), color: 'var(--text)' },
    rows: [
      ['发票夹', invoice.folder || '-'],
      ['税额', yuan(invoice.tax)],
    ],
  }
}

export function issuedCard(record: FormRecord): RecordCardContent {
  const invoice = toInvoice(record)
  // The row is taken apart so that the signing state can be put beside the change as a badge.
  const [label, change] = lastChange(record.last_username, record)
  return {
    title: invoice.recipient,
    marks: [typeBadge(invoice, true)],
    rows: [
      ['开票日期', invoice.date || '-'],
      ['发票金额', withTax(invoice.amount, invoice.tax), strong],
      [label, change, { badge: signedState(invoice) }],
    ],
  }
}
