import { askOver } from '@/platform/askOver'
import { hideVeil } from '@/platform/toast'
import QuestionDialog, { type Question } from './QuestionDialog.vue'

export type { Question }

/** Asks before something is done that the user may regret; `until` there is nothing to ask any more. */
export async function confirmed(question: Question, until?: Promise<unknown>): Promise<boolean> {
  // It takes all taps, also those on the question.
  hideVeil()
  return (await askOver<boolean>(QuestionDialog, { ...question }, until)) ?? false
}
