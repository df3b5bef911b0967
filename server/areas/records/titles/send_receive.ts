/*
 * Defines the form 收发文 for letters received and sent. The field 类型 decides which number and date
 * belong to a letter, and the samples follow the same split.
 */
import { day, nth, seconds } from '../../../sample/writer'
import { area, attachments, date, must, radio, text, when } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'

const letters = [
  ['收文', '关于加强汛期施工安全管理的通知'],
  ['发文', '关于申请办理夜间施工许可的报告'],
  ['收文', '关于开展混凝土结构实体质量检查的通知'],
  ['发文', '关于报送五月份工程进度的函'],
  ['收文', '关于做好扬尘治理工作的通知'],
  ['发文', '关于申请主体结构中间验收的报告'],
  ['收文', '关于召开工程例会的通知'],
  ['发文', '关于外墙材料样板确认的函'],
  ['收文', '关于农民工工资专户管理的通知'],
  ['发文', '关于变更项目安全员的报告'],
] as const

export const correspondence = template(
  25,
  '收发文',
  [
    radio('类型', ['收文', '发文'], must),
    text('收文编号', when('类型', '收文')),
    text('发文编号', when('类型', '发文')),
    date('收文日期', when('类型', '收文')),
    date('发文日期', when('类型', '发文')),
    text('主题', must),
    area('描述'),
    attachments(),
  ],
  {
    naming: ['收文编号', '发文编号', '主题'],
    sample(writer) {
      for (let number = 0; number < 32; number++) {
        const [kind, subject] = nth(letters, number)
        const date = day(30 + number * 9)
        // The keys are built from the kind, so a sample has values for its own side alone: number
        // 0 is a 收文 and gets 收文编号 SW-2026-001 and 收文日期, but no 发文编号.
        const values = {
          类型: kind,
          [`${kind}编号`]: `${kind === '收文' ? 'SW' : 'FW'}-2026-${String(number + 1).padStart(3, '0')}`,
          [`${kind}日期`]: date,
          主题: subject,
          描述: '已传阅项目部各部门，按要求落实并回复。',
        }
        // The kind is also kept as a number in check_status: 1 for received, 2 for sent.
        writer.add('收发文', date, values, { ext3: seconds(date), check_status: kind === '收文' ? 1 : 2 })
      }
    },
  },
)
