/*
 * Fills the database with large record books for measurements, by a few statements for a whole
 * book instead of one for each record. Both exported functions create a new project, let fillBook
 * write records and contents, and complete the search index once at the end. A Book then tells
 * where the records are and which id is the last.
 */
import type { Database } from '../core/database'
import { nextId } from '../core/ids'
import { completeSearchIndex } from '../areas/forms/searchIndex'
import { templateOf, templates } from '../areas/forms/templates'

export interface Book {
  title: string
  project_id: number
  /** The id of its newest record. */
  newest: number
}

const BOOKS_IN_PROJECT = 20
const FIRST_DAY = Date.parse('2020-01-01') / 1000

/** Fills a company with record books of its new project departments, for measuring. The database does the work. */
export function manyRecords(db: Database, companyId: number, books = 1000, recordsInBook = 1000): Book[] {
  const titles = templates
    .filter((template) => !template.ofCompany && !template.parent)
    .slice(0, BOOKS_IN_PROJECT)
  const filled: Book[] = []
  // Each round adds a whole project in a transaction of its own, so the last may go beyond the
  // number wanted. With twenty titles, 1010 books need 51 projects and 1020 books, of which the
  // slice returns the first 1010.
  while (filled.length < books) {
    const project_id = nextId(db)
    db.transaction(() => {
      db.run(
        'insert into projects (id, company_id, project_name) values (?, ?, ?)',
        project_id,
        companyId,
        `项目部 ${filled.length / BOOKS_IN_PROJECT + 1}`,
      )
      for (const { id, title, object } of titles) {
        // The # is a placeholder that fillBook replaces in each record, so that texts differ
        // without being built here.
        const fields = object.map((field) =>
          field.type === '输入框' || field.type === '文本域'
            ? { ...field, value: `${field.title} #` }
            : field,
        )
        const newest = fillBook(db, companyId, project_id, id, JSON.stringify(fields), recordsInBook)
        filled.push({ title, project_id, newest })
      }
    })
  }
  completeSearchIndex(db)
  return filled.slice(0, books)
}

/** A ledger of income and expenses over many years, in a project department of its own. */
export function longLedger(db: Database, companyId: number, entries = 10_000): Book {
  const title = '收支明细'
  const project_id = nextId(db)
  db.run(
    'insert into projects (id, company_id, project_name) values (?, ?, ?)',
    project_id,
    companyId,
    '多年的项目部',
  )
  const { id, object } = templateOf(title)
  const newest = db.transaction(() =>
    fillBook(db, companyId, project_id, id, JSON.stringify(object), entries),
  )
  completeSearchIndex(db)
  return { title, project_id, newest }
}

/**
 * Writes `count` records with consecutive ids and returns the last id. The book must be empty
 * before, because the contents are added for all records of this company, form and project. Names
 * come from n * 7919 % count: with 1000 records, n = 1 gives BH-919 and n = 2 gives BH-838. They
 * don't repeat as long as count is no multiple of the prime 7919.
 */
function fillBook(
  db: Database,
  companyId: number,
  projectId: number,
  formId: number,
  fields: string,
  count: number,
): number {
  const firstId = nextId(db, 'record', count)
  // Scattered like records of people who don't work in the order of their numbers.
  db.run(
    `with recursive numbers (n) as (select 0 union all select n + 1 from numbers where n + 1 < ?1)
     insert into form_records (company_id, form_id, project_id, id, name, created_by, updated_by, created_at, updated_at,
       check_status, check_status2, price1, distinct_val, ext3, ext4, ext5)
     select ?2, ?3, ?4, ?5 + n, 'BH-' || (n * 7919 % ?1), 0, 0, ?6 + n * 3600, ?6 + n * 7919 % ?1 * 7200,
       n % 2, n % 5 + 1, n * 12.5, 'W-' || n % 200, ?6 + n * 104729 % ?1 * 86400, 'BH-' || (n * 7919 % ?1), '主题 ' || n
     from numbers`,
    count,
    companyId,
    formId,
    projectId,
    firstId,
    FIRST_DAY,
  )
  // Runs after the records, from which it takes id, name and ext5. The # becomes the distance from
  // the first id, so the third record gets 2.
  db.run(
    `insert into form_contents (record_id, search_text, data_object)
     select id, name || char(10) || ext5, replace(?, '#', id - ?) from form_records
     where company_id = ? and form_id = ? and project_id = ?`,
    fields,
    firstId,
    companyId,
    formId,
    projectId,
  )
  // The numbers start at 0, and created_at grows by an hour with each, so the last id is also the
  // newest record.
  return firstId + count - 1
}
