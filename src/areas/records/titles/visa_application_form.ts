/*
 * Describes visa sheets, whose state in `check_status2` decides their colours, price and notes.
 * Saving sets the state anew from the declared price through `savedState`; `next` puts the same
 * price through the same function, so that the list opens on the tab where the sheet now belongs.
 */
import { text } from '../../forms/columnReaders'
import { yuan } from '@/app/format/money'
import { lastChange, type RecordBook } from '../recordBook'
import { APPROVED, DECLARED, DRAFT, FAULTY, savedState, visaStates } from '@/service/visaState'
import { typeOf, visaLook } from '../steps/visaLooks'

/**
 * A field is found by its title or by its numeric key.
 */
export const NUMBER = ['编号', '1710832338759']
const SUBJECT = ['主题', '1710832528191']

export const book: RecordBook = {
  title: '签证单',
  search: 'text',
  query: { group_sum_type: 1, count_value: 'check_status2' },
  // A draft shows a caption without a price. An approved sheet shows `price2`, others `price1`.
  card: (field, record) => {
    const state = visaLook(record.check_status2)
    const isApproved = state?.id === APPROVED
    return {
      title: field('编号'),
      rows: [['签证事由', field(SUBJECT)], lastChange(record.username, record)],
      amount:
        state?.id === DRAFT
          ? { caption: '草稿' }
          : {
              caption: isApproved ? '审批价' : '申报价',
              text: yuan(isApproved ? record.price2 : record.price1),
              color: state?.sumColor,
            },
    }
  },
  // The explanation is kept on the number field. A faulty sheet always shows a note, with 无 when
  // nothing was said; a declared one shows none; others show one only if something was said.
  detail: (field, record) => {
    const state = visaLook(record.check_status2)
    const said = field.find<'输入框'>(NUMBER)?.explain
    const isPlain = state?.id !== DECLARED
    return {
      badge: state && { text: visaStates[state.id], color: state.color },
      note: state?.id === FAULTY ? `异常说明：${said || '无'}` : said && isPlain ? `状态说明：${said}` : '',
      title: field(SUBJECT),
      rows: [['', field(NUMBER)]],
      blocks: [{ title: '描述', text: field(['描述', '1710832851688']) }],
    }
  },
  links: 'made',
  form: {
    // Opens its list again, on the tab where the sheet now is: drafts have no price yet.
    next: ({ columns }) => ({
      route: 'pages/project/workbench/visa_application_form/index',
      query: { title: '签证单', type: typeOf(savedState(columns.price1)) },
    }),
    // Only an approved sheet brings up the question.
    warning: ({ check_status2 }) =>
      Number(check_status2) === APPROVED
        ? '保存后需重新申报，已填报的审定金额将被清空，是否继续？'
        : undefined,
    columns: {
      price1: text('申报价'),
      check_status2: (fields) => String(savedState(text('申报价')(fields))),
    },
    links: ['设计变更单', '指令单', '联系单', '验收单'],
  },
}
