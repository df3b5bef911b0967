/*
 * Defines form 55 for materials taken into stock, with `followRecord` run after each change and 22
 * samples at most, one for each material.
 */
import { day } from '../../../sample/writer'
import { area, attachments, date, must, number, person, picked as pick } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { picked } from '../../libraries/samples'
import { followRecord } from '../stock/book'

export const stockEntries = template(
  55,
  '库存',
  [
    pick('名称/规格', must),
    number('入库数量', must),
    date('入库日期', must),
    person('库管员'),
    person('采购员'),
    person('验收人'),
    area('备注'),
    attachments(),
  ],
  {
    naming: ['名称/规格'],
    own: ['ext4'],
    // Fills the column only when it is empty, so a later save keeps what is there.
    complete: (columns) => (columns.ext4 ||= '0'),
    afterChange: followRecord,
    sample(writer) {
      const materials = writer.made('物料库').slice(0, 22)
      materials.forEach((material, number) => {
        const date = day(50 + number * 5)
        const values = {
          '名称/规格': picked(material),
          入库数量: String(80 + ((number * 31) % 22) * 15),
          入库日期: date,
          库管员: '黄文斌',
          验收人: '孙丽',
        }
        // Numbers 3, 10 and 17 get 400 in `ext4`, the others 0; `ext1` links the entry to its
        // material.
        writer.add('库存', date, values, { ext1: material.id, ext4: number % 7 === 3 ? 400 : 0 })
      })
    },
  },
)
