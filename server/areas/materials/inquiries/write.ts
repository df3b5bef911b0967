/*
 * Saves and deletes inquiries and quotes, and recommends quotes. Existing rows are loaded first,
 * then the right is checked in the inquiry's own place, and all but recommending also require that
 * the caller has seen the latest state. After that the row is written and the deed is noted for
 * whoever made the inquiry. An id of 0 means a new row in both save operations.
 */
import type { Id } from '../../../../src/service/reply'
import { projectOf } from '../../../core/access'
import { requireLatest, timeAfter } from '../../../core/changes'
import type { CallOf } from '../../../core/family'
import { insert, update } from '../../../core/insert'
import { isLonger } from '../../../core/lengths'
import { done, refuse, type Reply } from '../../../core/reply'
import { requireRight } from '../../../core/rights'
import { now } from '../../../core/time'
import { savedMessage, sentLinks, sentLinkText } from '../../forms/links'
import { idOfRecord } from '../../forms/records'
import { unlink } from '../../forms/unlink'
import { requireUsable } from '../../libraries/usableSupplier'
import { endFollows } from '../../messages/follows'
import { APPLICATION, existingInquiry, existingQuote, findInquiry, noteDeed, requireDeed } from './inquiry'

const LONGEST_NOTE = 100

export function saveInquiry(call: CallOf<'saveCompareData'>): Reply<{ id: Id }> {
  const { db, params, user } = call
  const type = params.number('type')
  if (![1, 2, 3, 4].includes(type)) refuse('请选择类别')
  const desc = params.text('desc').trim()
  if (isLonger(desc, LONGEST_NOTE)) refuse('描述限100字以内')
  const id = params.id('id')
  // Built for both cases before they part. The stored link text is handed to sentLinkText along
  // with the call; for a new inquiry there is none.
  const content = {
    type,
    content: params.required('content', '请输入名称'),
    desc,
    attachment: JSON.stringify(params.list('attachment')),
    form_object: sentLinkText(call, findInquiry(db, id)?.form_object),
    form_ids: params.ids('form_ids').join(),
  }
  // A new inquiry goes to the project the caller is in; a correction leaves company and project as
  // they are.
  if (!id) {
    const at = projectOf(call)
    requireRight(call, at, APPLICATION, 'add')
    const place = { company_id: at.companyId, project_id: at.projectId }
    const newId = insert(db, 'inquiries', { ...place, ...content, created_by: user.id, updated_by: user.id })
    // Read back because noteDeed needs the whole row, and the insert returns only the id.
    noteDeed(call, findInquiry(db, newId)!, `新建了${APPLICATION}`)
    return done(savedMessage(call, sentLinks(call)), { id: newId })
  }
  const inquiry = existingInquiry(db, id)
  requireDeed(call, inquiry, 'correct')
  requireLatest(call, inquiry)
  // The time must move past the stored one even within the same second, or a second caller with
  // the old updatetime would go unnoticed.
  const row = { ...content, updated_by: user.id, updated_at: timeAfter(inquiry.updated_at) }
  update(db, 'inquiries', id, row)
  // This is the row as read before the update, so the message names the inquiry by its former
  // content.
  noteDeed(call, inquiry, `修改了${APPLICATION}`)
  return done(savedMessage(call, sentLinks(call), '修改成功'), { id })
}

export function deleteInquiry(call: CallOf<'delCompare'>): Reply {
  const { db, params } = call
  const inquiry = existingInquiry(db, params.id('id'))
  requireDeed(call, inquiry, 'delete')
  requireLatest(call, inquiry)
  // Without this check the cascade would take the quotes along silently.
  if (db.get('select 1 from inquiry_quotes where object_id = ?', inquiry.id)) refuse('已有询价记录，不能删除')
  // Noted while the inquiry and its follows still exist; links and follows are cleared before the
  // row itself goes.
  noteDeed(call, inquiry, `删除了${APPLICATION}`)
  unlink(db, inquiry.id)
  endFollows(db, inquiry.id)
  db.run('delete from inquiries where id = ?', inquiry.id)
  return done('删除成功')
}

export function saveQuote(call: CallOf<'saveRecodsLog'>): Reply<{ id: Id }> {
  const { db, params, user } = call
  const id = params.id('id')
  const before = id ? existingQuote(db, id) : undefined
  // For a correction the inquiry comes from the stored quote and the object_id sent is ignored, so
  // a quote can't move to another inquiry.
  const inquiry = existingInquiry(db, before?.object_id ?? params.id('object_id'))
  requireDeed(call, inquiry, id ? 'correct' : 'add')
  if (before) requireLatest(call, before)
  const price = params.required('price', '请输入金额')
  // One to twelve digits, then optionally a point and up to six more: 1000 and 99.50 pass, while
  // -1, .5 and 1e3 don't. The sorting casts this text to a number and relies on it.
  if (!/^\d{1,12}(\.\d{1,6})?$/.test(price)) refuse('金额必须是数字')
  // The supplier is looked up under project 0 of the inquiry's company; an id that is no such
  // record becomes 0, and the quote rests on its typed title.
  const supplier_id = idOfRecord(db, { ...inquiry, project_id: 0 }, '供应商库', params.id('supplier_id'))
  // The former supplier is passed along so that an old quote can still be corrected after its
  // supplier was blacklisted.
  requireUsable(db, supplier_id, before?.supplier_id)
  const quote = {
    supplier_id,
    supplier_title: params.required('supplier_title', '请选择或输入供应商'),
    price,
    unit: params.required('unit', '请输入单位'),
    additional: JSON.stringify(params.list('additional')),
    log_attachment: JSON.stringify(params.list('log_attachment')),
    updated_by: user.id,
    updated_at: before ? timeAfter(before.updated_at) : now(),
  }
  if (id) update(db, 'inquiry_quotes', id, quote)
  // The insert runs only for id 0; otherwise the id is kept as it is.
  const quoteId = id || insert(db, 'inquiry_quotes', { object_id: inquiry.id, ...quote })
  noteDeed(call, inquiry, `${id ? '修改' : '添加'}了询价记录：${quote.supplier_title}`)
  return done(id ? '修改成功' : '保存成功', { id: quoteId })
}

export function deleteQuote(call: CallOf<'delRecodsLog'>): Reply {
  const { db, params } = call
  const id = params.id('id')
  // Loaded before the delete, because the message afterwards still needs the supplier's name.
  const quote = existingQuote(db, id)
  const inquiry = existingInquiry(db, quote.object_id)
  requireDeed(call, inquiry, 'delete')
  requireLatest(call, quote)
  db.run('delete from inquiry_quotes where id = ?', id)
  noteDeed(call, inquiry, `删除了询价记录：${quote.supplier_title}`)
  return done('删除成功')
}

/** Several quotes can be recommended; the last one stands for the inquiry. */
export function recommendQuote(call: CallOf<'saveIsRecommend'>): Reply {
  const { db, params } = call
  const id = params.id('id')
  const quote = existingQuote(db, id)
  const inquiry = existingInquiry(db, quote.object_id)
  requireDeed(call, inquiry, 'correct')
  // Any value other than 1 takes the recommendation back.
  const isRecommended = params.number('is_recommend') === 1
  // An aggregate gives one row in any case, and the quote loaded above ensures that its time isn't
  // null.
  const latest = db.get<{ time: number }>(
    'select max(recommended_at) as time from inquiry_quotes where object_id = ?',
    inquiry.id,
  )!.time
  // A time after the latest of all quotes puts this one in front, also when it was recommended
  // before. Its updated_at stays untouched, so an editor open on the quote isn't outdated by this.
  db.run(
    'update inquiry_quotes set recommended_at = ? where id = ?',
    isRecommended ? timeAfter(latest) : 0,
    id,
  )
  noteDeed(call, inquiry, `${isRecommended ? '推荐了报价' : '取消了推荐'}：${quote.supplier_title}`)
  return done('操作成功')
}
