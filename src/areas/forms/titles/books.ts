/*
 * Gives each record book its rules: the page that follows a save, the columns its lists use, and
 * the forms it can link to. Functions such as prepare, columns and next are called with the fields
 * or the saved columns, so the entries keep no state.
 */
import { always, day, text } from './readers'
import type { TitleRules } from './titleRules'

/**
 * Used whole by forms outside these three. Each of the three lists just the other two, so that it
 * doesn't offer its own kind.
 */
const changes = ['设计变更单', '指令单', '联系单']

/** The record books of a project department. */
export const books: Record<string, TitleRules> = {
  施工合同: {
    next: 'pages/project/workbench/construction/details',
    unique: [{ field: 'ext4', type: 'in', val: '1' }],
    // A project department has one main contract; all others add to it.
    prepare(fields, { isTaken }) {
      // isTaken belongs to the unique query above, which looks for ext4 '1', the value that the
      // column below writes for 主合同. The two must change together.
      const nature = fields.find((field) => field.title === '合同性质')
      if (nature?.type !== '单选框') return
      if (isTaken) nature.value = '补充合同'
      // The main contract is expected as the first option. The flag is set both ways, so the
      // option opens again when none is taken.
      if (nature.option[0]) nature.option[0].disabled = isTaken
    },
    columns: { ext4: (fields) => (text('合同性质')(fields) === '主合同' ? '1' : '0') },
    headings: { 其他信息: '' },
    entries: [
      '承包方式',
      '承包范围',
      '工作内容',
      '预付款',
      '月进度款',
      '验收合格付至',
      '结算付至',
      '质量保修金',
      '保修期',
    ],
  },

  图纸自会审: {
    next: 'pages/project/workbench/drawing/details',
    columns: { ext3: day('时间') },
  },

  施工方案: { next: 'pages/project/workbench/construction_plan/details' },

  工程保险: {
    next: 'pages/project/workbench/engineering_insurance/details',
    columns: { ext3: day('截止时间') },
  },

  工期签证: {
    next: 'pages/project/workbench/construction_visa/details',
    hints: {
      // visaDateNum exists on date fields alone, hence the check of the type; a missing count
      // shows as 0.
      结束日期: (field) => `共计：${(field.type === '日期' && field.visaDateNum) || 0} 日历天`,
    },
  },

  收发文: {
    next: 'pages/project/workbench/send_receive/details',
    columns: { ext3: day('收文日期', '发文日期') },
  },

  指令单: { columns: { ext3: day('指令日期') }, links: ['设计变更单', '联系单'] },

  联系单: { next: 'pages/project/workbench/contact_form/details', links: ['设计变更单', '指令单'] },

  验收单: {
    next: 'pages/project/workbench/receipt_form/details',
    columns: { ext3: day('验收日期') },
    links: changes,
  },

  // Opens its list again, on the tab where the sheet now is: drafts have no price yet.
  签证单: {
    // A missing price arrives as '', which leads to tab 4, while '8000' leads to tab 0.
    next: ({ columns }) => ({
      route: 'pages/project/workbench/visa_application_form/index',
      query: { title: '签证单', type: columns.price1 ? 0 : 4 },
    }),
    links: [...changes, '验收单'],
  },

  工程款报审: { next: 'pages/project/workbench/engineering_approval/details' },

  设计变更单: {
    next: 'pages/project/workbench/design_change/details',
    columns: { ext3: day('变更时间') },
    links: ['指令单', '联系单'],
    labelWidth: 130,
  },

  全员日志: { next: 'pages/project/myLog/details' },
  用工台账: { next: 'pages/project/workbench/employment_ledger/details' },
  机械台账: { next: 'pages/project/workbench/mechanical_ledger/details' },

  '零星人工-添加用工记录': { ofCompany: true, columns: { msg_type: always(4) }, gaps: ['备注'] },
  '零星机械-添加使用记录': {
    ofCompany: true,
    columns: { msg_type: always(4), ext2: text('用时') },
    gaps: ['备注'],
  },
}
