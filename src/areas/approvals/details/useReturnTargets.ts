/*
 * Asks for the steps that an application can go back to and keeps which of them is chosen. The
 * answer sets the first choice, and `chosen` and `text` follow from both.
 */
import { computed, ref, watch } from 'vue'
import { showToast } from '@/platform/toast'
import { $api } from '@/service/api'
import type { ApplicationIds } from '@/service/types/approvalApplication'
import type { ReturnTargets } from '@/service/types/approvalFlow'
import { needed, useAnswer } from '@/service/useAnswer'

/** The steps to which an application can go back. The choice begins with the one before. */
export function useReturnTargets(ids: ApplicationIds) {
  const step = ref<keyof ReturnTargets>()
  const targets = useAnswer(() => $api.backUser(ids), {
    once: true,
    refused: () => showToast(targets.refusal.value),
  })
  const { answer, refusal } = targets
  watch(answer, (targets) => {
    // With nobody in the step before, no choice is made for the user.
    if (targets?.up_examine_list.length) step.value = 'up_examine_list'
  })

  // After a refusal it returns at once instead of waiting for the answer.
  const ensure = async () => void (refusal.value || (await needed(targets)))

  // Undefined until there is both a choice and an answer.
  const chosen = computed(() => step.value && answer.value?.[step.value])
  const text = computed(() => {
    if (!chosen.value) return ''
    const names = chosen.value.map(({ username }) => username).join()
    return `审批人(${step.value === 'up_examine_list' ? '上一步' : names})`
  })

  return { answer, refusal, ensure, step, chosen, text }
}
