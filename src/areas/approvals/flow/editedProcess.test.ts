/*
 * Checks how a rule is split into its ordered nodes and the one copy node that follows the
 * approval, and how both are joined again for saving. The tests change the edited object or the
 * node list in place, so each expectation rests on the statements before it.
 */
import { expect, test } from 'vitest'
import type { RuleNode } from '@/service/types/approvalRule'
import { copyNodes, emptyProcess, lacksApprovers, moveNode, newNode, toEdit, toSave } from './editedProcess'

/**
 * One person carries `id` and the other `user_id`, the two forms a member can have; both must end
 * up in the joined ids, here "7,8".
 */
const chen = { id: 7, username: '陈工', avatar: '' }
const lin = { user_id: 8, username: '林工', avatar: '' }
const nodeOf = (ext_id: number, more: Partial<RuleNode> = {}): RuleNode => ({ ...newNode(), ext_id, ...more })
const ruleOf = (...rule_node_list: RuleNode[]) => ({ ...emptyProcess().rule, rule_node_list })

test('copies after the approval are edited apart and saved last, while they are on', () => {
  const decides = nodeOf(1, { user_list: [chen, lin] })
  // The copy node is put first on purpose: it is found by `from_type` 2, not by its place.
  const edited = toEdit(ruleOf(nodeOf(2, { from_type: 2, user_list: [lin] }), decides))
  expect(edited.rule.rule_node_list).toEqual([decides])
  // `node_two_status` is still 0 here, so the copy node is left out although it has a reader.
  expect(toSave(edited, true)).toMatchObject([{ from_type: 1, approver_user_ids: '7,8', user_list: null }])

  edited.rule.node_two_status = 1
  edited.afterwards.user_list = []
  expect(toSave(edited, true)).toMatchObject([
    { from_type: 1, type: 0 },
    { from_type: 2, type: 1, approver_user_ids: '' },
  ])
  expect(toSave(edited, false)[0]!.from_type).toBe(0)
})

test('the nodes of another template replace the own; its other settings do not', () => {
  const edited = toEdit({ ...ruleOf(nodeOf(1)), id: 5, apply_type: 2, user_list: [chen] })
  edited.afterwards.name = '抄送财务'
  copyNodes(edited, { ...ruleOf(nodeOf(3), nodeOf(4)), id: 6 })
  expect(edited).toMatchObject({
    rule: { id: 5, apply_type: 2, user_list: [chen], rule_node_list: [{ ext_id: 3 }, { ext_id: 4 }] },
    afterwards: { name: '抄送财务' },
  })
  // A source that has only a copy node empties the list of nodes and replaces the copy node as
  // well.
  copyNodes(edited, ruleOf(nodeOf(9, { from_type: 2, name: '抄送档案室' })))
  expect(edited).toMatchObject({ rule: { rule_node_list: [] }, afterwards: { name: '抄送档案室' } })
})

test('nodes trade places, except at the ends, and a new one is numbered after the last', () => {
  const nodes = [nodeOf(1), nodeOf(5), nodeOf(2)]
  // The targets are -1 and 3, neither of which is an index of the three nodes, so both calls leave
  // the order alone.
  moveNode(nodes, 0, -1)
  moveNode(nodes, 2, 1)
  expect(nodes.map(({ ext_id }) => ext_id)).toEqual([1, 5, 2])
  expect(newNode(nodes).ext_id).toBe(3)
  moveNode(nodes, 1, 1)
  expect(nodes.map(({ ext_id }) => ext_id)).toEqual([1, 2, 5])
})

test('somebody has to decide, while a copy may go to nobody', () => {
  expect(lacksApprovers([nodeOf(1, { user_list: [chen] }), nodeOf(2, { type: 1 })])).toBe(false)
  expect(lacksApprovers([nodeOf(1, { user_list: [chen] }), nodeOf(2)])).toBe(true)
})
