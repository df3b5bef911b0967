/*
 * Sets up how devices are listed, sorted, shown in detail and written. The card and the detail
 * page take their inspection badge from the same field and share the inspection rows. The form
 * stores the number in `ext2` and the next inspection day in `ext4`, the columns by which the
 * search sorts, so both sides must change together.
 */
import { day, text } from '../../forms/columnReaders'
import { yuan } from '@/app/format/money'
import { filled, lastChange, order, type RecordBook, type RecordRow } from '../../records/recordBook'
import { inspectionState } from '../inspection'
import { finds, library } from '../library'
import type { FieldReader } from '../../forms/readFields'

const LAST = '1733725584576'
const NEXT = '1710831235421'

const inspections = (field: FieldReader): RecordRow[] =>
  filled(['上次检验/校准日期', field(LAST)], ['下次检验/校准日期', field(NEXT)])

/** Chosen again, it turns round. */
const bothWays = (title: string, column: string) => ({
  ...order(title, column, 'asc'),
  turned: order(title, column, 'desc').params,
})

export const book: RecordBook = {
  title: '设备仪器',
  ...finds,
  search: [bothWays('年检时间', 'ext4'), bothWays('设备编号', 'ext2')],
  // `inspectionState` gives nothing for a device that is not due soon, and the filter keeps that
  // out of the marks.
  card: (field, record) => ({
    title: field('设备名称'),
    marks: [inspectionState(field(NEXT))].filter((state) => state !== undefined),
    rows: [
      ...filled(['编号', field('设备编号')], ['品牌', field('品牌')], ['型号', field('设备型号')]),
      ...inspections(field),
      lastChange(record.last_username, record, ' '),
    ],
  }),
  detail: (field) => {
    // An empty price stays empty here instead of turning into a bare 元.
    const price = field('设备价格')
    const purchase = filled(
      ['设备价格', price && `${yuan(price)}元`],
      ['购买时间', field('购买时间')],
      ['销售商名称', field('销售商名称')],
      ['联系方式', field('联系方式')],
    )
    // Missing values show as "--". Without a next date neither inspection row appears, even if a
    // last one is stored.
    return {
      title: field('设备名称'),
      badge: inspectionState(field(NEXT)),
      rows: [
        ['编号', field('设备编号') || '--'],
        ['型号', field('设备型号') || '--'],
        ['品牌', field('品牌') || '--'],
        ...(field(NEXT) ? inspections(field) : []),
      ],
      blocks: [
        { title: '价格信息', rows: purchase.length ? purchase : undefined },
        { title: '备注', text: field('备注') },
      ],
    }
  },
  form: { ...library, columns: { ext2: text('设备编号'), ext4: day('下次年检时间') } },
}
