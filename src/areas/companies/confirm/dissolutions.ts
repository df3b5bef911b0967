/*
 * Holds the wording of the questions put before a company or a project department is dissolved;
 * the grave lines mark the consequences to stress.
 */
import type { Question } from '@/components/dialogs/confirmed'

/** What is lost when a company or a project department is dissolved. */
export const companyDissolution: Question = {
  title: '解散企业后，以下内容和数据将会永久删除',
  lines: [
    { text: '该企业内所有应用内容、数据、附件等将会永久性删除' },
    { text: '所有团队成员将被自动退出该企业', isGrave: true },
    { text: '本操作不可恢复', isGrave: true },
    { text: '请先解散企业名下所有项目部', isGrave: true },
  ],
  confirmText: '解散企业',
  isGrave: true,
  tapOutside: false,
}

/**
 * Unlike the company's question, this one leaves `tapOutside` to the dialog's default and names
 * nothing to be dissolved first.
 */
export const projectDissolution: Question = {
  title: '解散项目部后，以下内容和数据\n将会永久删除',
  lines: [
    { text: '该项目内所有应用内容、数据、附件等将会永久性删除' },
    { text: '所有团队成员将被自动退出该项目', isGrave: true },
    { text: '本操作不可恢复', isGrave: true },
  ],
  confirmText: '解散项目部',
  isGrave: true,
}
