import { askOver } from '@/platform/askOver'
import QuestionDialog, { type Question } from './QuestionDialog.vue'

export type { Question }

/** Asks before something is done that the user may regret. */
export async function confirmed(question: Question): Promise<boolean> {
  return (await askOver<boolean>(QuestionDialog, { ...question })) ?? false
}
