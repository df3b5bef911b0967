/*
 * Fills the first project through one RecordWriter: records for each template, then inquiries,
 * then deleted records, all in one transaction.
 */
import { templates } from '../areas/forms/templates'
import { sampleDeletedRecords } from '../areas/libraries/sampleDeletedRecords'
import { addInquiries } from '../areas/materials/inquiries/samples'
import { sampleFiles } from './files'
import type { Sample } from './sample'
import { RecordWriter } from './writer'

/** A year of work in the first project department: every book holds more than a page. */
export const sampleRecords: Sample = async (service) => {
  const { db } = service
  // The files have to be ready before the transaction, because its callback is synchronous and
  // can't wait for them.
  const files = await sampleFiles(service)
  const project = db.get<{ id: number; company_id: number }>(
    'select id, company_id from projects order by id',
  )
  if (!project) return
  db.transaction(() => {
    const writer = new RecordWriter(db, project.company_id, project.id, files)
    for (const { title } of templates) writer.made(title)
    addInquiries(writer)
    sampleDeletedRecords(writer)
  })
}
