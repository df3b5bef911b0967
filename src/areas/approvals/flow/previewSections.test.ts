/*
 * Checks which parts of a process each side sees in full and which shrink to one step naming who
 * sets them. The three nodes cover named people, a free choice and a copy.
 */
import { expect, test } from 'vitest'
import type { RuleNode } from '@/service/types/approvalRule'
import { newNode } from './editedProcess'
import { previewSections } from './previewSections'

/**
 * The cast allows members without ids, since the preview reads only their names.
 */
const people = [{ username: '陈工' }, { username: '林工' }] as RuleNode['user_list']
const department: RuleNode = { ...newNode(), name: '项目经理', from_type: 1, user_list: people }
const company: RuleNode = {
  ...newNode(),
  name: '工程部',
  from_type: 0,
  approver_type: 1,
  user_list: undefined,
}
const copies: RuleNode = { ...newNode(), name: '资料室', from_type: 2, type: 1, user_list: undefined }

/**
 * Flattens each section to its title, or '' without one, followed by its steps as "name|people".
 */
const read = (...asked: Parameters<typeof previewSections>) =>
  previewSections(...asked).map(({ title = '', steps }) => [
    title,
    ...steps.map(({ name, people }) => `${name}|${people}`),
  ])

test('each side sees its own part of a process, and who sets the others', () => {
  const nodes = [department, company, copies]
  expect(read('department', nodes)).toEqual([
    ['项目部子流程 1', '项目经理 :或签|指定审批人：陈工、林工'],
    ['', '企业子流程|由企业管理员设置'],
    ['项目部子流程2', '资料室|自选抄送人'],
  ])
  // Without a copy node the third section has no steps and is dropped, which leaves two.
  expect(read('department', [department])).toHaveLength(2)
  expect(read('departments', [company])).toEqual([
    ['', '项目部子流程1|由各项目部自行设置'],
    ['企业子流程', '工程部 :会签|自选审批人'],
    ['', '项目部子流程2|由项目部设置'],
  ])
  expect(read('headquarters', [])).toEqual([])
  // An empty list still counts as named people, unlike an undefined one, which means a free
  // choice.
  expect(read('headquarters', [{ ...department, user_list: [] }])).toEqual([
    ['', '项目经理 :或签|指定审批人：'],
  ])
})
