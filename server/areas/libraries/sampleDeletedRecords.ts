import { now } from '../../core/time'
import { day, nth, type RecordWriter } from '../../sample/writer'

const closed = ['恒达建材经营部', '鑫源劳务分包队', '长兴砂石场', '宏图模板租赁站', '旭日涂料商行']
const doubled = ['螺纹钢', '盘螺', '商品混凝土', '加气砌块', '防水卷材']

/** Suppliers that have closed and materials that were entered twice, deleted in the last two weeks. */
export function sampleDeletedRecords(writer: RecordWriter): void {
  for (let number = 0; number < 25; number++) {
    const { id } =
      number % 2
        ? writer.add('供应商库', day(20 + number), { 供应商名称: nth(closed, number) }, { ext1: -1 })
        : writer.add('物料库', day(20 + number), { 物料名称: nth(doubled, number), 型号: '重复录入' })
    writer.db.run('update form_records set deleted_at = ? where id = ?', now() - (number + 1) * 45_000, id)
  }
}
