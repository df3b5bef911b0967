/*
 * Fetches the filtered records as a spreadsheet, uploads it, registers the stored path with the
 * service and then saves the file on the phone. A failure at one step keeps the later ones from
 * running.
 */
import { ref } from 'vue'
import { ossFileUpload } from '@/app/files/ossFileUpload'
import { saveFile } from '@/platform/files'
import { showToast, underVeil } from '@/platform/toast'
import { $api } from '@/service/api'
import { messageOf, succeeded, type Id } from '@/service/reply'
import type { ApplicationFilter } from '@/service/types/approvalApplication'

/** Makes a spreadsheet of a template's records. It stays in the storage for the company, and on this phone. */
export function useRecordExport(
  { template_id, name }: { template_id: Id; name: string },
  filter: () => ApplicationFilter,
) {
  // True from the start of an export until it has ended, whether it succeeded or not.
  const isExporting = ref(false)

  async function make() {
    // The filter is read when the export starts, and `is_export` comes after it so that the filter
    // can't override it.
    const file = await $api.downloadExamineList({ ...filter(), is_export: 1 }, `${name}审批记录.xlsx`)
    const stored = await ossFileUpload(file, 'approver')
    if (!stored.success) return
    const { path } = stored.data
    const reply = await $api.addExamineExport({ template_id, name, path })
    if (!succeeded(reply)) throw new Error(messageOf(reply))
    saveFile(file)
    showToast('成功导出记录', 1000)
  }

  async function exportRecords() {
    isExporting.value = true
    // The catch turns a failure into a message, so the flag below is reset in either case.
    await underVeil(make(), '导出中...').catch(({ message }: Error) => showToast(message || '导出失败'))
    isExporting.value = false
  }

  return { isExporting, exportRecords }
}
