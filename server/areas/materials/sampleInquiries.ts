/*
 * Gives one sample project twenty inquiries, whose texts, types and days follow from the loop
 * number.
 */
import { nextId } from '../../core/ids'
import { day, nth, seconds, type RecordWriter } from '../../sample/writer'

const inquiries = [
  '钢材一批',
  '商品混凝土 C35',
  '外墙保温分包',
  '防水工程分包',
  '抹灰劳务',
  '砌筑劳务',
  '塔吊租赁',
  '垃圾清运',
]

/** Inquiries are no form records; they have a table of their own. */
export function addInquiries(writer: RecordWriter): void {
  for (let number = 0; number < 20; number++) {
    // ?3 is the project id bound once above, used again to find the project's first member. For
    // number 17 the row has type 1 and the text 商品混凝土 C35（第 3 次）.
    writer.db.run(
      `insert into inquiries (id, company_id, project_id, type, content, updated_by, updated_at)
       values (?, ?, ?, ?, ?, (select user_id from project_members where project_id = ?3 order by id limit 1), ?)`,
      nextId(writer.db),
      writer.companyId,
      writer.projectId,
      1 + (Math.floor(number / 2) % 4),
      `${nth(inquiries, number)}${number < inquiries.length ? '' : `（第 ${Math.floor(number / inquiries.length) + 1} 次）`}`,
      seconds(day(30 + number * 9)),
    )
  }
}
