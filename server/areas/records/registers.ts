/*
 * Supplies what the two kinds of register have in common: their fields, their rules and a
 * generator of sample data. The generator takes the form titles, the names and a callback for the
 * fields that differ, then writes a register, its uses and finally the count.
 */
import type { FormName } from '../forms/templates'
import { now } from '../../core/time'
import { day, nth, seconds, type RecordWriter } from '../../sample/writer'
import { area, attachments, must, person, text } from '../forms/templates/fields'
import type { Template } from '../forms/templates/template'
import { parts, phone } from '../ledgers/samples'

export const registerFields = [text('登记簿名称', must), text('联系人'), text('联系电话')]
export const confirmation = [person('确认人'), text('联系方式'), area('备注'), attachments()]

/** A register of sporadic work stands in its list by its latest use; a new one comes first. */
export const registerRules = {
  naming: ['登记簿名称'],
  own: ['ext5', 'ext6'],
  // Fills ext5 only while it is empty, so saving a register again doesn't overwrite the time of
  // its latest use.
  complete: (columns) => (columns.ext5 ||= String(now())),
} satisfies Partial<Template>

/** Registers with a few usage records each. */
export function addRegisters(
  writer: RecordWriter,
  title: FormName,
  use: FormName,
  names: string[],
  used: (number: number, date: string) => object,
): void {
  // Writes 20 registers with one to five uses, 60 uses in total. Register 3 is dated day 43 and
  // has four uses, on days 93, 96, 99 and 102.
  for (let number = 0; number < 20; number++) {
    const season = nth(['春季', '汛期', '暑期', '冬季'], number)
    const register = writer.add(title, day(40 + number), {
      登记簿名称: `${nth(names, number)}${season}登记簿`,
      联系人: nth(['赵大勇', '马德福', '李强'], number),
      联系电话: phone(number),
    })
    for (let time = 0; time <= number % 5; time++) {
      const date = day(60 + number * 11 + time * 3)
      const values = {
        '区域/部位': nth(parts, number + time),
        描述: nth(['清理积水', '材料二次搬运', '临边防护修复'], time),
        确认人: '马超群',
        ...used(number + time, date),
      }
      // ext1 ties the use to its register, which is why the register has to be added first.
      writer.add(use, date, values, { ext1: register.id, ext5: seconds(date) })
    }
    // Comes after the inner loop, when the register's uses are written and can be counted.
    writer.countUse(use, register.id)
  }
}
