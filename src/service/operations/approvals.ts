import type { Params } from '../httpClient'
import type { ApprovalCount } from '../types/counts'
import { post } from './operation'

/** Approval templates, their rules, and the applications that run through them. */
export const approvals = {
  createTemplate: post('/api/template/add'),
  addExamineExport: post('/api/template/add_examine_export'),
  backUser: post('/api/template/back_user'),
  examineAdd: post('/api/template/examine_add'),
  getExamineCount: post<Params, ApprovalCount>('/api/template/examine_count'),
  examineExportList: post('/api/template/examine_export_list'),
  examineInfo: post('/api/template/examine_info'),
  getExamineList: post('/api/template/examine_list'),
  examineOperation: post('/api/template/examine_operation'),
  examineUserList: post('/api/template/examine_user_list'),
  getGroupAdd: post('/api/template/group_add'),
  getGroupDel: post('/api/template/group_del'),
  getGroupEdit: post('/api/template/group_edit'),
  getGroupList: post('/api/template/group_list'),
  templateInfo: post('/api/template/info'),
  templateOperation: post('/api/template/operation'),
  projectList: post('/api/template/project_list'),
  remarkAdd: post('/api/template/remark_add'),
  remarkList: post('/api/template/remark_list'),
  ruleNode: post('/api/template/rule_node'),
  ruleOperation: post('/api/template/rule_operation'),
  templateDel: post('/api/template/template_del'),
  getTemplateImg: post('/api/template/template_img'),
  templateRuleInfo: post('/api/template/template_rule_info'),
  getGroupSort: post('/api/template/updete_sort'),
  templateSort: post('/api/template/updete_sort'),
}
