import { nth, type RecordWriter } from '../../sample/writer'
import { nameOf } from '../libraries/samples'

/** Who borrows and gets material. */
export const receivers = ['大勇木工班组', '老马钢筋班组', '宏图抹灰班组', '顺安消防安装队', '美居装饰施工队']

/** One or two materials of the stock with the quantity that goes out. */
export function itemsFrom(
  writer: RecordWriter,
  number: number,
  column: string,
  more: (quantity: number) => object,
) {
  return [0, 1].slice(0, 1 + (number % 2)).map((offset) => {
    const material = nth(writer.made('物料库').slice(0, 22), number + offset * 5)
    const quantity = 3 + ((number + offset) % 8)
    return {
      '名称/规格': nameOf(material),
      id: material.id,
      form_unit: material.values.计量单位,
      tag_type: 2,
      [column]: String(quantity),
      ...more(quantity),
    }
  })
}
