/** What waits for the user in a project department. */
export interface UnfinishedCount {
  task_count: number
  remind_count: number
  message_count: number
}

/** The user's tasks by part: responsible, copied, started; open ones and ended ones. */
export interface TaskCountSummary {
  principal_count_ing: number
  principal_count_end: number
  send_count_ing: number
  send_count_end: number
  myfq_count_ing: number
  myfq_count_end: number
}

export interface ApprovalCount {
  /** Requests that wait for the user, and copies. */
  examine_count1: number
  examine_count2: number
}
