/*
 * Defines form 50, which sets listed quantities and prices against those of the drawings, and
 * fills it with samples. Fields carry fixed ids, and the builder `picked` is imported as `pick`
 * because the sample needs another function of that name.
 */
import { day, nth } from '../../../sample/writer'
import {
  area,
  attachments,
  group,
  money,
  must,
  number,
  picked as pick,
  text,
} from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { sampleMaterials } from '../../libraries/sampleMaterials'
import { picked } from '../../libraries/samples'

const BILL = '1742369535368'

export const quantityComparisons = template(
  50,
  '量价对比',
  [
    pick('选择物料', { ...must, id: '1710833400023' }),
    text('品牌', { id: '1710833437448' }),
    text('工程量单位', { id: '1761272878751' }),
    group(
      '合同清单',
      [
        number('清单数量', { id: `${BILL}-1742370291367` }),
        text('单位', { id: `${BILL}-1742370379942` }),
        money('清单单价', { id: `${BILL}-1742370392118` }),
        number('图纸数量', { id: `${BILL}-1763358022428` }),
        money('控制单价', { id: `${BILL}-1763358077516` }),
      ],
      { id: BILL },
    ),
    area('备注', { id: '1710833526354' }),
    attachments({ id: '1710833536784' }),
  ],
  {
    naming: ['选择物料'],
    sample(writer) {
      const materials = writer.made('物料库').slice(0, 24)
      materials.forEach((material, number) => {
        // Pairs by position: entry n must describe the nth material made, and a missing entry
        // would throw here.
        const { unit, price } = sampleMaterials[number]!
        // Since 29 and 24 share no factor, 24 samples get 24 different quantities; number 1 gives
        // 120 + 5 × 35 = 295, and 276 for the drawings.
        const quantity = 120 + ((number * 29) % 24) * 35
        writer.add('量价对比', day(35 + number * 3), {
          选择物料: picked(material),
          品牌: nth(['中天', '宏盛', '永固'], number),
          工程量单位: unit,
          清单数量: quantity,
          单位: unit,
          清单单价: (price * 1.05).toFixed(2),
          图纸数量: quantity - 30 + ((number * 11) % 60),
          控制单价: price.toFixed(2),
        })
      })
    },
  },
)
