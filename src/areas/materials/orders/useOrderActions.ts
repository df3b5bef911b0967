/*
 * Carries out what the buttons of a purchase order stand for. The function that useOrderActions
 * returns sorts the actions: changes of state go to changeOrderStatus, the others to a function
 * for submitting, withdrawing, copying or deciding. A request is sent only after the user has
 * confirmed it. Apart from copying, the request is given the caller's reload, and orShowPresent
 * loads the order again if it fails. Copying reads the order anew, stores a second one and moves
 * on to its page.
 */
import { IN_CHECK } from '@/service/orderState'
import { workspaceIds } from '@/app/session/workspace'
import { confirmed } from '@/components/dialogs/confirmed'
import { replace } from '@/platform/pageStack'
import { showToast, underVeil } from '@/platform/toast'
import { $api } from '@/service/api'
import { statusAfter, type OrderAction, type StatusAction } from '@/service/purchaseActions'
import { messageOf, succeeded } from '@/service/reply'
import type { PurchaseOrder, WantedItem } from '@/service/types/purchaseOrder'
import { useSave } from '@/service/useSave'

/** The word for each change of state, in its question and while it is under way. */
const words: Record<StatusAction, string> = {
  take: '接取',
  giveBack: '取消',
  complete: '完成',
  cancel: '取消',
  restore: '恢复',
}

/**
 * An entry in statusAfter makes an action a change of state; the same entry is the status that is
 * sent.
 */
const isStatusAction = (action: OrderAction): action is StatusAction => action in statusAfter

/** Does with an order what its buttons say, after asking. */
export function useOrderActions(reload: () => Promise<void>) {
  // Separate savers, because the message and whether it is repeatable are set when each is made.
  // Changes of state and decisions on an approval share the first.
  const { save } = useSave({ says: '操作成功' })
  const approval = useSave({ says: '', repeatable: true })
  const withdrawal = useSave({ says: '已撤销审批', repeatable: true })
  const copying = useSave({ says: '保存成功' })

  /** What is refused was offered for another state than the present one. */
  async function orShowPresent(saved: Promise<boolean>, text?: string) {
    // Reloads only after a falsy result; for the other case, save has been handed reload itself.
    if (!(await underVeil(saved, text))) await reload()
  }

  async function changeOrderStatus(order: PurchaseOrder, action: StatusAction) {
    const { id, check_status, updatetime, material_info } = order
    // Holds for every change of state, not just for taking an order, and comes before the
    // question.
    if (Number(check_status) === IN_CHECK) return showToast('该订单正在审核中，暂无法接单')
    const word = words[action]
    // One item with an empty purchase_num is enough. It only adds a warning to the question, and
    // the user can still go on.
    const isLost = action === 'complete' && material_info.some(({ purchase_num }) => purchase_num === '')
    const lines = isLost ? [{ text: '还有订单项未填写采购信息，完成后不能再填写', isGrave: true }] : undefined
    if (!(await confirmed({ title: `是否确认${word}当前采购订单?`, lines }))) return
    const change = { id, updatetime, status: statusAfter[action] }
    await orShowPresent(save($api.savePurchaseStatus, change, reload), `${word}中...`)
  }

  async function goApprover({ id, show_zsh }: PurchaseOrder) {
    // With show_zsh at 0, empty or absent nothing is sent; a notice with a single button text
    // takes the place of the question.
    if (!Number(show_zsh)) {
      const title = '采购订单审批功能未启用，\n如需启用请联系管理员前往【采购订单应用设置】中启用'
      return confirmed({ title, confirmText: '知道了', cancelText: '' })
    }
    if (await confirmed({ title: '确定转审批吗?' })) {
      await orShowPresent(approval.save($api.purchaseAddcheck, { id, ...workspaceIds() }, reload))
    }
  }

  async function handleCancelApproval({ id }: PurchaseOrder) {
    if (!(await confirmed({ title: '确定撤销审批吗?' }))) return
    await orShowPresent(withdrawal.save($api.purchaseDelCheck, { id, ...workspaceIds() }, reload))
  }

  // Status 1 agrees and 2 rejects, which is asked as a grave matter. The request names the
  // approval by user_check_id, not the order by its id.
  async function handleAgreeReject({ user_check_id }: PurchaseOrder, status: 1 | 2) {
    const isMeant = await confirmed({
      title: `确定${status === 1 ? '同意' : '驳回'}审批吗？`,
      isGrave: status === 2,
    })
    if (!isMeant) return
    await orShowPresent(save($api.purchaseCheck, { user_check_id, ...workspaceIds(), status }, reload))
  }

  async function onCopySubmit({ id }: PurchaseOrder) {
    if (!(await confirmed({ title: '是否确认复制并重新创建一个新的采购订单?' }))) return
    // Fetches the order first, so the copy is made from what is stored and not from what the page
    // holds. If that fails, its message is shown and nothing is saved.
    const copy = async () => {
      const reply = await $api.getPurchaseFormInfo({ id })
      if (!succeeded(reply)) return showToast(messageOf(reply))
      await copying.save($api.savePurchaseForm, submitData(reply.data), (saved) =>
        copying.leave(0, () => replace('pages/project/settlement/purchase_order/details', { id: saved.id })),
      )
    }
    await underVeil(copy(), '正在复制并新建订单数据...')
  }

  // Agreeing and rejecting are what remains after the other cases. A further action that isn't
  // handled above them would be sent as a rejection.
  return (order: PurchaseOrder, action: OrderAction) => {
    if (isStatusAction(action)) return changeOrderStatus(order, action)
    if (action === 'submit') return goApprover(order)
    if (action === 'withdraw') return handleCancelApproval(order)
    if (action === 'copy') return onCopySubmit(order)
    return handleAgreeReject(order, action === 'agree' ? 1 : 2)
  }
}

/** A new order with the same contents, but for what was bought; in the same place, wherever the user is now. */
function submitData(order: PurchaseOrder) {
  const { company_id, project_id, type, contract_id, plan_time_str, remark } = order
  const { form_ids, form_object, attachment, material_info } = order
  // Picked one by one, so that what was entered about the purchase, such as purchase_num, stays
  // behind.
  const item = material_info.map(({ title, material_id, item_remark, num, brand, unit }): WantedItem => ({
    title,
    material_id,
    item_remark,
    num,
    brand,
    unit,
  }))
  // The planned day is read from plan_time_str but sent as plan_time, just as the editor does it.
  const content = { type, contract_id, plan_time: plan_time_str, remark, form_ids, form_object, attachment }
  return { company_id, project_id, ...content, item, updatetime: undefined }
}
