import type { Component } from 'vue'
import type { ControlType } from '@/service/types/approvalControl'
import sq_apply from './sq_apply.vue'
import sq_attachment from './sq_attachment.vue'
import sq_date from './sq_date.vue'
import sq_datetime from './sq_datetime.vue'
import sq_detail from './sq_detail.vue'
import sq_formula from './sq_formula.vue'
import sq_member from './sq_member.vue'
import sq_mtext from './sq_mtext.vue'
import sq_radio from './sq_radio.vue'
import sq_section from './sq_section.vue'
import sq_select from './sq_select.vue'
import sq_text from './sq_text.vue'

/** What each kind of control is filled in with. */
export const fillingControls: Record<`sq_${ControlType}`, Component> = {
  sq_text,
  sq_mtext,
  sq_number: sq_text,
  sq_money: sq_text,
  sq_formula,
  sq_date,
  sq_datetime,
  sq_radio,
  sq_select,
  sq_member,
  sq_section,
  sq_attachment,
  sq_apply,
  sq_detail,
  sq_explain: sq_mtext,
  sq_phone: sq_text,
}
