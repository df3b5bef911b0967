/*
 * Reads inquiries and their quotes for display, after checking that the caller may view the place
 * they lie in. The list takes the project from the call, while the other reads load the record
 * first, because its place decides the rights. Rows come from SQL with their time in seconds, and
 * withTime turns that into text on the way out. Details also carry the raw time as updatetime,
 * which a later save sends back to show which state it was based on.
 */
import type { Inquiry, InquiryList, InquiryRow, Quote } from '../../../../src/service/types/inquiry'
import { projectOf } from '../../../core/access'
import type { CallOf } from '../../../core/family'
import { paged, type Paged } from '../../../core/paging'
import { Params } from '../../../core/params'
import { refuse } from '../../../core/reply'
import { requireView } from '../../../core/rights'
import { showTime } from '../../../core/time'
import { shownLinkText } from '../../forms/links'
import { templateOf } from '../../forms/templates'
import { followOf } from '../../messages/follows'
import { APPLICATION, existingInquiry, inquiryOfQuote, workspaceOfInquiry } from './inquiry'

/** Of the quotes for an inquiry i, the one that was recommended last, else the lowest. */
const STANDING = `(select id from inquiry_quotes where object_id = i.id
  order by recommended_at desc, cast(price as real), id limit 1)`

/**
 * A row as SQL gives it, with the time still in seconds where the reply has text.
 */
type Shown<Row> = Omit<Row, 'update_time_str'> & { updated_at: number }

/**
 * A price_type of 0 means no quote, 1 a recommended one and 2 the lowest; the joined quote
 * supplies supplier, price and unit, so these belong together.
 */
export function listInquiries(call: CallOf<'getCompareList'>): InquiryList {
  const at = projectOf(call)
  const rights = requireView(call, at, APPLICATION)
  // The values fill the question marks in the order of the text: project, type, keyword. Type 0
  // matches every inquiry and 3 matches labour alone; an empty keyword is found in any content.
  // SQLite's lower folds ASCII letters only.
  const page = paged<Omit<Shown<InquiryRow>, 'form_id'>>(call.db, call.params, {
    columns: `i.id, i.type, i.content, i.updated_at, coalesce(u.username, '') as update_man,
      (select count(*) from inquiry_quotes where object_id = i.id) as count,
      coalesce(q.supplier_title, '') as supplier_name, coalesce(q.price, '') as price, coalesce(q.unit, '') as unit,
      case when q.id is null then 0 when q.recommended_at then 1 else 2 end as price_type`,
    from: `inquiries i left join users u on u.id = i.updated_by left join inquiry_quotes q on q.id = ${STANDING}
      where i.project_id = ? and ? in (0, i.type) and instr(lower(i.content), lower(?))`,
    order: 'i.updated_at desc, i.id desc',
    values: [at.projectId, call.params.id('type'), call.params.text('keyword').trim()],
  })
  // One template serves all inquiries, so its id is looked up once and added to the rows after the
  // query.
  const form_id = templateOf('询价比价-单项模式').id
  return { ...page, data: page.data.map((row) => ({ ...withTime(row), form_id })), ...rights }
}

/**
 * Takes updated_at out of the row as well as adding the text, so the reply doesn't carry both.
 */
function withTime<Row extends { updated_at: number }>({ updated_at, ...row }: Row) {
  return { ...row, update_time_str: showTime(updated_at) }
}

export function inquiryDetails(call: CallOf<'getCompareInfo'>): Inquiry {
  const { db, params, user } = call
  const inquiry = existingInquiry(db, params.id('id'))
  const rights = requireView(call, workspaceOfInquiry(call, inquiry), APPLICATION)
  // The row must exist, since existingInquiry has just found it.
  const row = db.get<Omit<Shown<Inquiry>, 'force_id' | 'updatetime' | keyof typeof rights>>(
    `select i.id, i.type, i.content, i."desc", i.attachment, i.form_object, i.updated_at,
       coalesce(u.username, '') as update_man,
       (select count(*) from inquiry_quotes where object_id = i.id) as count
     from inquiries i left join users u on u.id = i.updated_by where i.id = ?`,
    inquiry.id,
  )!
  // The link text is passed through shownLinkText with the call, so what is shown can differ from
  // what is stored.
  return {
    ...withTime(row),
    form_object: shownLinkText(call, row.form_object),
    updatetime: inquiry.updated_at,
    force_id: followOf(db, user.id, inquiry.id),
    ...rights,
  }
}

/**
 * Shared by the list and the single quote, so that both have the same shape. The stored supplier 0
 * is shown as null, and the time is selected twice: once to become text, once to stay a number for
 * the next save.
 */
const QUOTES = {
  columns: `q.id, q.object_id, nullif(q.supplier_id, 0) as supplier_id, q.supplier_title, q.price, q.unit, q.additional,
    q.log_attachment, q.recommended_at > 0 as is_recommend, q.updated_at, q.updated_at as updatetime, coalesce(u.username, '') as update_man`,
  from: 'inquiry_quotes q left join users u on u.id = q.updated_by',
}

/** What is recommended comes first, then what costs least. */
export function listQuotes(call: CallOf<'getRecodsList'>): Paged<Quote> {
  const { db, params } = call
  const inquiry = existingInquiry(db, params.id('object_id'))
  requireView(call, workspaceOfInquiry(call, inquiry), APPLICATION)
  // The empty Params keep anything the call says about pages from reaching paged. Recommended
  // quotes at 1000 and 200 and a plain one at 99.50 come out as 200, 1000, 99.50, whichever was
  // recommended last, so the first row need not be the one that stands for the inquiry.
  const page = paged<Shown<Quote>>(db, new Params(), {
    columns: QUOTES.columns,
    from: `${QUOTES.from} where q.object_id = ?`,
    order: 'is_recommend desc, cast(q.price as real), q.id',
    values: [inquiry.id],
  })
  return { ...page, data: page.data.map(withTime) }
}

export function quoteDetails(call: CallOf<'getRecodsInfo'>): Quote {
  const { db, params } = call
  const id = params.id('id')
  // The view is checked in the place of the inquiry before any of the quote's content is read.
  requireView(call, workspaceOfInquiry(call, inquiryOfQuote(db, id)), APPLICATION)
  const quote = db.get<Shown<Quote>>(`select ${QUOTES.columns} from ${QUOTES.from} where q.id = ?`, id)
  return withTime(quote ?? refuse('该询价记录不存在或已删除'))
}
