import { h, ref } from 'vue'
import { Field } from 'vant'
import { confirmed } from '@/components/dialogs/confirmed'
import { showToast, underVeil } from '@/platform/toast'
import { $api } from '@/service/api'
import { ENDED, OPEN, SETTLED, type ContractState } from '@/service/contractState'
import type { FormRecordDetails } from '@/service/types/formRecord'
import { useSave } from '@/service/useSave'

/** Ends, settles and restores a supply contract, after asking. */
export function useContractSteps(reload: () => Promise<unknown>) {
  const { save } = useSave({ says: '', outdated: reload })

  const write = (
    { id, updatetime }: FormRecordDetails,
    columns: { check_status3: ContractState; ext4?: string },
  ) => underVeil(save($api.yc_save, { id, updatetime, save_data: JSON.stringify([columns]) }, reload))

  async function end(contract: FormRecordDetails) {
    const isMeant = await confirmed({
      title: '结束供应合同',
      lines: [
        { text: '结束该供应合同后，该供应合同将被冻结，采购下单将不可用，是否继续', isGrave: true },
        { text: '项目创建人可撤销该操作' },
      ],
      confirmText: '结束合同',
      isGrave: true,
    })
    if (!isMeant || !(await write(contract, { check_status3: ENDED }))) return
    const goesOn = await confirmed({
      title: '该供应合同已终止，是否填写结算价',
      cancelText: '下次再说',
      confirmText: '去填写',
    })
    if (goesOn) await settle(contract)
  }

  async function settle(contract: FormRecordDetails) {
    const price = ref('')
    const content = () =>
      h(Field, {
        modelValue: price.value,
        'onUpdate:modelValue': (typed: string) => (price.value = typed),
        inputmode: 'decimal',
        placeholder: '请输入',
      })
    await confirmed({
      title: '结算价格',
      content,
      async act() {
        if (price.value) return write(contract, { check_status3: SETTLED, ext4: price.value })
        showToast('请输入价格')
        return false
      },
    })
  }

  async function restore(contract: FormRecordDetails) {
    const isMeant = await confirmed({ title: '该供应合同已终止，是否确认恢复?', confirmText: '确认' })
    if (isMeant) await write(contract, { check_status3: OPEN })
  }

  async function revoke(contract: FormRecordDetails) {
    const isMeant = await confirmed({ title: '是否确认撤销结算？', confirmText: '确认' })
    if (isMeant) await write(contract, { check_status3: ENDED })
  }

  return { end, settle, restore, revoke }
}
