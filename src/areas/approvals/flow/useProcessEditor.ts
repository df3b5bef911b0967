import { useHandover } from '@/app/navigation/handover'
import type { PageRoute } from '@/app/navigation/pageTable'
import { useForm } from '@/components/page/useForm'
import { showToast } from '@/platform/toast'
import type { Id, Reply } from '@/service/reply'
import type { RuleNode } from '@/service/types/approvalRule'
import { chosenPeople } from './chosenPeople'
import { emptyProcess, lacksApprovers, toEdit, type ProcessRule } from './editedProcess'

/**
 * The process of a rule on a page that edits it. Nothing is saved until the user saves it all. Its people are those of the
 * project department that is named, else of the company.
 */
export function useProcessEditor(
  load: () => Promise<Reply<ProcessRule & { updatetime: number }>>,
  picker: PageRoute,
  project_id?: Id,
) {
  const { fields: process, ...form } = useForm({
    blank: emptyProcess(),
    load,
    toFields: toEdit,
    says: '操作成功',
  })

  let asked: Pick<RuleNode, 'user_list'> | undefined
  const askPeople = useHandover(chosenPeople, (people) => {
    if (asked) asked.user_list = people
  })

  /** For a node, or for the rule itself: those who may apply. */
  function addPeople(to: Pick<RuleNode, 'user_list'>) {
    asked = to
    askPeople(picker, { project_id }, to.user_list)
  }

  function isComplete() {
    const isMissing = lacksApprovers(process.rule.rule_node_list)
    if (isMissing) showToast('审批人不能为空')
    return !isMissing
  }

  return { ...form, process, addPeople, isComplete }
}
