import type { Database } from '../../core/database'
import { templateOf } from '../forms/templates'

/** Entries that were changed to something else than a payment on a contract once went on counting there. */
export const takeOffContracts = (db: Database): void =>
  void db.run(
    `update form_records as r set ext4 = '' where form_id = ? and ext4 <> '' and (check_status = 1 or exists
       (select 1 from form_contents c, json_each(c.data_object) field
        where c.record_id = r.id and c.search_text like '%指定收款方%'
          and field.value ->> 'title' = '收款对象' and field.value ->> 'value' = '指定收款方'))`,
    templateOf('收支明细').id,
  )
