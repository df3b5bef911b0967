import type { Id, PagedList, WholeList } from '../reply'
import type { ApplicationFilter, ApplicationIds, ApprovalComment, ApprovalDetail, ApprovalListRow, ApprovalListType } from '../types/approvalApplication'
import type { ApprovalControl } from '../types/approvalControl'
import type { ApprovalAction, ReturnTargets } from '../types/approvalFlow'
import type { ApprovalRule, ApproverType, ChosenNode, RulePlace, RuleSetting, SavedNode } from '../types/approvalRule'
import type { ApprovalTemplate, ExportEntry, PublishedTemplate, TemplateGroup, TemplateSource } from '../types/approvalTemplate'
import type { ApprovalCount } from '../types/counts'
import type { UserId } from '../types/personIds'
import type { InCompany, InWorkspace, SizedPage } from '../types/place'
import { create, get, post, replace, replaceValue } from './operation'

type OfTemplate = { template_id: Id }

/**
 * Type 1: two groups trade places, unless `place` says where the first is to stand, so that the same move by two people
 * happens once. Type 2: a template moves before another, or to the end when `below_id` is empty.
 */
type Move = { type: 1 | 2; this_id: Id; below_id: Id; place?: number }

type NewApplication = InWorkspace &
  OfTemplate & { template_name: string; label_list: ApprovalControl[]; approver_user_list: ChosenNode[] }

type Decision = ApplicationIds & {
  status: ApprovalAction
  remark?: string
  /** Stored addresses joined by commas. */
  file?: string
  /** Who decides instead or as well, joined by commas. */
  user_id?: UserId
  /** Those added decide 1 before, 2 after the caller. */
  add_examine_type?: 1 | 2 | ''
  add_approver_type?: ApproverType | ''
  /** The `id` of a return target. */
  back_examine_id?: Id
}

type SavedProcess = InWorkspace &
  OfTemplate & {
    template_rule_id: Id
    apply_type: 1 | 2
    node_two_status: 0 | 1
    /** Joined by commas. */
    apply_user_ids: string
    rule_node_arr: SavedNode[]
  }

/** Approval templates, their rules, and the applications that run through them. */
export const approvals = {
  createTemplate: replace<PublishedTemplate, { id: Id }>('/api/template/add'),
  addExamineExport: create<OfTemplate & { name: string; path: string }>('/api/template/add_examine_export'),
  backUser: post<ApplicationIds, ReturnTargets>('/api/template/back_user'),
  examineAdd: create<NewApplication, ApplicationIds>('/api/template/examine_add'),
  getExamineCount: post<InWorkspace, ApprovalCount>('/api/template/examine_count'),
  examineExportList: post<OfTemplate, WholeList<ExportEntry>>('/api/template/examine_export_list'),
  examineInfo: post<ApplicationIds & { from_type: 0; type?: ApprovalListType; project_id?: Id }, ApprovalDetail>('/api/template/examine_info'),
  getExamineList: post<ApplicationFilter & SizedPage, PagedList<ApprovalListRow>>('/api/template/examine_list'),
  /** As getExamineList with the same filters; the answer is a spreadsheet file. */
  downloadExamineList: get<ApplicationFilter & { is_export: 1 }>('/api/template/examine_list'),
  examineOperation: post<Decision>('/api/template/examine_operation'),
  examineUserList: post<OfTemplate, { user_id: UserId; username: string }[]>('/api/template/examine_user_list'),
  getGroupAdd: create<InCompany & { name: string }, { id: Id }>('/api/template/group_add'),
  getGroupDel: replaceValue<{ id: Id }>('/api/template/group_del'),
  getGroupEdit: replaceValue<{ id: Id; name: string }>('/api/template/group_edit'),
  getGroupList: post<RulePlace & { from: TemplateSource }, WholeList<TemplateGroup>>('/api/template/group_list'),
  templateInfo: post<OfTemplate, ApprovalTemplate & { updatetime: number }>('/api/template/info'),
  templateOperation: post<OfTemplate & { type: 'status'; status: 0 | 1 }>('/api/template/operation'),
  projectList: post<InCompany, { project_id: Id; project_name: string }[]>('/api/template/project_list'),
  remarkAdd: create<{ examine_id: Id; remark: string; file: string }, { id: Id }>('/api/template/remark_add'),
  remarkList: post<{ examine_id: Id }, WholeList<ApprovalComment>>('/api/template/remark_list'),
  ruleNode: replace<SavedProcess>('/api/template/rule_node'),
  /** Its `before` is the setting as text. */
  ruleOperation: replaceValue<RulePlace & OfTemplate & { operate_arr: RuleSetting }>('/api/template/rule_operation'),
  templateDel: replace<OfTemplate>('/api/template/template_del'),
  getTemplateImg: post<object, string[]>('/api/template/template_img'),
  templateRuleInfo: post<RulePlace & OfTemplate & { source: 0 | 1 }, ApprovalRule & { updatetime: number }>('/api/template/template_rule_info'),
  getGroupSort: post<Move>('/api/template/updete_sort'),
  templateSort: post<Move>('/api/template/updete_sort'),
}
