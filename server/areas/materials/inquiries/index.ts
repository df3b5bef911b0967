/*
 * Registers inquiries and their quotes with the server: the tables, the operations, and the ways
 * in which other areas see, name and search an inquiry. The operations themselves live in read.ts
 * and write.ts.
 */
import type { Place } from '../../../core/access'
import type { Family } from '../../../core/family'
import { requireView } from '../../../core/rights'
import { APPLICATION, findInquiry, inquiryTables, workspaceOfInquiry } from './inquiry'
import { inquiryDetails, listInquiries, listQuotes, quoteDetails } from './read'
import { deleteInquiry, deleteQuote, recommendQuote, saveInquiry, saveQuote } from './write'

/** What project departments ask their suppliers for, and what those offer. */
export const inquiriesFamily: Family = {
  tables: inquiryTables,
  seeRecord(call, id): Place | undefined {
    const inquiry = findInquiry(call.db, id)
    // Checked where the inquiry belongs, and before it is returned, so without the view right the
    // caller gets nothing of it.
    if (inquiry) requireView(call, workspaceOfInquiry(call, inquiry), APPLICATION)
    return inquiry
  },
  // Finds the inquiry without asking for rights; the caller has none to offer but the database.
  nameRecord(db, id) {
    const inquiry = findInquiry(db, id)
    return inquiry && { title: APPLICATION, name: inquiry.content }
  },
  // Searches just the projects that `placesOf` gives for this application. They go in as one JSON
  // text, so a single placeholder serves any number: [3, 8] searches projects 3 and 8, and an
  // empty list finds nothing. Upper and lower case are treated alike, and the highest ids come
  // first, up to `most`.
  findRecords: (db, { text, placesOf, most }) =>
    db.all(
      `select id, project_id, content as text from inquiries
       where project_id in (select value from json_each(?)) and instr(lower(content), lower(?))
       order by id desc limit ?`,
      JSON.stringify(placesOf(APPLICATION)),
      text,
      most,
    ),
  operations: {
    getCompareList: listInquiries,
    getCompareInfo: inquiryDetails,
    saveCompareData: saveInquiry,
    delCompare: deleteInquiry,
    getRecodsList: listQuotes,
    getRecodsInfo: quoteDetails,
    saveRecodsLog: saveQuote,
    delRecodsLog: deleteQuote,
    saveIsRecommend: recommendQuote,
  },
}
