/*
 * Moves a supply contract between open, ended and settled, each time after a question. `end` may
 * lead straight on to `settle`; `revoke` takes a settled contract back to ended, and `restore` an
 * ended one back to open. All of them write `check_status3` through the same writer.
 */
import { h, ref } from 'vue'
import { Field } from 'vant'
import { numberIn } from '@/areas/forms/keyboards'
import { useColumns } from '@/areas/records/fields/useColumns'
import { confirmed } from '@/components/dialogs/confirmed'
import { showToast } from '@/platform/toast'
import { ENDED, OPEN, SETTLED, type ContractState } from '@/service/contractState'
import type { FormRecordDetails } from '@/service/types/formRecord'

/** Ends, settles and restores a supply contract, after asking. */
export function useContractSteps(contract: () => FormRecordDetails, reload: () => Promise<unknown>) {
  const write = useColumns({ record: contract, reload, says: '' })
  const turnTo = (check_status3: ContractState) => write({ check_status3 })

  async function end() {
    const isMeant = await confirmed({
      title: '结束供应合同',
      lines: [
        { text: '结束该供应合同后，该供应合同将被冻结，采购下单将不可用，是否继续', isGrave: true },
        { text: '项目创建人可撤销该操作' },
      ],
      confirmText: '结束合同',
      isGrave: true,
    })
    // A refusal or a failed write stops here, so a settlement price is asked for only once the
    // contract has ended.
    if (!isMeant || !(await turnTo(ENDED))) return
    const goesOn = await confirmed({
      title: '该供应合同已终止，是否填写结算价',
      cancelText: '下次再说',
      confirmText: '去填写',
    })
    if (goesOn) await settle()
  }

  async function settle() {
    // Made anew for each call, so an earlier draft does not come back.
    const price = ref('')
    // A function, so that the field is drawn again with the current `price` after each change.
    const content = () =>
      h(Field, {
        modelValue: price.value,
        'onUpdate:modelValue': (typed: string) => (price.value = typed),
        inputmode: 'decimal',
        formatter: numberIn,
        placeholder: '请输入',
      })
    await confirmed({
      title: '结算价格',
      content,
      isDraft: true,
      // Gives false for an empty price, and for a failed write while the contract is still ended.
      async act() {
        if (!price.value) {
          showToast('请输入价格')
          return false
        }
        // State and price go out in one write, so the contract is not marked settled without its
        // price.
        const isSettled = await write({ check_status3: SETTLED, ext4: price.value })
        // A colleague may have taken it to another state meanwhile.
        return isSettled || contract().check_status3 !== ENDED
      },
    })
  }

  async function restore() {
    const isMeant = await confirmed({ title: '该供应合同已终止，是否确认恢复?', confirmText: '确认' })
    if (isMeant) await turnTo(OPEN)
  }

  // Goes back one step, to ended and not to open; the write leaves `ext4` out.
  async function revoke() {
    const isMeant = await confirmed({ title: '是否确认撤销结算？', confirmText: '确认' })
    if (isMeant) await turnTo(ENDED)
  }

  return { end, settle, restore, revoke }
}
