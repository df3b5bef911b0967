/*
 * Lists the kinds of control that a template can be built from, as plain data. Each entry is also
 * what addControl in controlList makes a new control of: it copies the name and type and turns
 * `default` into the first hint.
 */
import type { ControlType } from '@/service/types/approvalControl'

/** A kind of control as the library offers it. */
export interface ControlKind {
  /**
   * Also the name that a new control starts with, until it is changed in its settings.
   */
  name: string
  /** Its picture. */
  icon: string
  /**
   * With `sq_` before it, the key under which fillingControls holds the component for filling it
   * in.
   */
  type: ControlType
  /** The hint that a new one begins with. */
  default: string
}

export const controlKinds: ControlKind[] = [
  { name: '文本', icon: 'wenb', type: 'text', default: '请输入' },
  { name: '多行文本', icon: 'dhwenb', type: 'mtext', default: '请输入' },
  { name: '数字', icon: 'number', type: 'number', default: '请输入' },
  { name: '金额', icon: 'jine', type: 'money', default: '请输入' },
  { name: '公式', icon: 'gongs', type: 'formula', default: '自动计算结果' },
  { name: '日期', icon: 'dayoy', type: 'date', default: '请选择' },
  { name: '日期+时间', icon: 'time', type: 'datetime', default: '请选择' },
  { name: '单选', icon: 'danxuan', type: 'radio', default: '请选择' },
  { name: '多选', icon: 'duoxuan', type: 'select', default: '请选择' },
  { name: '成员', icon: 'chengy', type: 'member', default: '请选择' },
  { name: '部门', icon: 'bumgl', type: 'section', default: '请选择' },
  { name: '附件', icon: 'fujian', type: 'attachment', default: '请输入' },
  { name: '关联申请单', icon: 'guanlqd', type: 'apply', default: '请输入' },
  { name: '明细', icon: 'mingx', type: 'detail', default: '请输入' },
  { name: '说明文字', icon: 'shuimwz', type: 'explain', default: '请输入' },
  { name: '手机号', icon: 'phonen', type: 'phone', default: '请输入' },
]
