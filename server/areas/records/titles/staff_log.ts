/*
 * Defines the form 全员日志, a dated account of work, named by its two required fields.
 */
import { area, attachments, date, must } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'

export const staffLogs = template(
  32,
  '全员日志',
  [date('日期', must), area('工作内容', must), attachments()],
  { naming: ['日期', '工作内容'] },
)
