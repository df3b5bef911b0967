import { showConfirmDialog, type DialogMessage } from 'vant'
import 'vant/es/dialog/style'
import { h, type Component } from 'vue'
import './question.css'
import QuestionLines, { type QuestionLine } from './QuestionLines.vue'

export interface Question {
  title: string
  /** Points to know before answering. */
  lines?: QuestionLine[]
  /** Inputs under the title, in place of the lines. */
  content?: () => ReturnType<typeof h>
  confirmText?: string
  /** The confirm button is red, because there is no way back. */
  isGrave?: boolean
  /** A tap beside the dialog closes it. */
  tapOutside?: boolean
  /** Runs on confirming; the dialog stays open unless it answers true. */
  act?: () => Promise<boolean>
}

/** Asks before something is done that the user may regret. */
export async function confirmed(question: Question): Promise<boolean> {
  const { title, lines, content, confirmText = '确定', isGrave, tapOutside = true, act } = question
  const message = content ?? (lines && (() => h(QuestionLines as Component, { lines })))
  try {
    await showConfirmDialog({
      title,
      message: message as DialogMessage | undefined,
      className: 'question',
      confirmButtonText: confirmText,
      confirmButtonColor: isGrave ? 'var(--danger)' : 'var(--accent)',
      closeOnClickOverlay: tapOutside,
      beforeClose: (action) => action !== 'confirm' || !act || act(),
    })
    return true
  } catch {
    return false
  }
}
