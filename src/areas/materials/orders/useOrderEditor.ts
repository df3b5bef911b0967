/*
 * Holds the form of a purchase order and turns it into what is saved. toFields maps a stored order
 * to the fields, and toSave maps the fields back. The contract and the materials are picked on
 * pages of their own: pickContract and pickMaterial open them, and the choice returns through a
 * handover to fillIn. For a material, given.asked keeps in between which item it is meant for.
 */
import { watch } from 'vue'
import { myDateFormat } from '@/app/format/dates'
import { useGiven, useHandover } from '@/app/navigation/handover'
import { currentProjectId, workspaceIds } from '@/app/session/workspace'
import { forgetPicks } from '@/areas/forms/given'
import { chosenContract, chosenMaterial } from '@/areas/forms/pickers/handovers'
import { readAttachments } from '@/components/files/readAttachments'
import { useForm } from '@/components/page/useForm'
import { $api } from '@/service/api'
import { AGREED } from '@/service/orderState'
import { readList } from '@/service/readList'
import type { LinkedFormGroup } from '@/service/types/linkedForms'
import type { OrderType, PurchaseOrder, SavedOrder, WantedItem } from '@/service/types/purchaseOrder'
import type { UploadItem } from '@/service/types/uploadItem'
import { contractIn } from './contractIn'

const newItem = (): WantedItem => ({
  title: '',
  num: '',
  unit: '',
  brand: '',
  item_remark: '',
  material_id: '',
})

/**
 * Both codes are made numbers before they are compared. losesApproval is true only for an order
 * that is agreed on and has show_zsh at 1.
 */
const toFields = (order: PurchaseOrder) => ({
  projectId: order.project_id,
  contract: contractIn(order.contract_info),
  items: order.material_info,
  plan_time: order.plan_time_str,
  remark: order.remark,
  links: readList<LinkedFormGroup>(order.form_object),
  files: readAttachments(order.attachment),
  losesApproval: Number(order.check_status) === AGREED && Number(order.show_zsh) === 1,
})

/** A purchase order being written. A new one may begin with the supply contract from whose page the user comes. */
export function useOrderEditor(type: OrderType, id?: string) {
  // asked is the place in fields.items that a picked material goes to; pickMaterial sets it before
  // it opens the picker.
  const given = useGiven(() => ({ contract: chosenContract.take(), asked: 0 }))
  const form = useForm({
    blank: {
      /** An order stays in its department, wherever it is corrected. */
      projectId: currentProjectId(),
      contract: type === 0 ? given.contract : undefined,
      items: [newItem()],
      plan_time: myDateFormat('YYYY-mm-dd', new Date()),
      remark: '',
      links: [] as LinkedFormGroup[],
      files: [] as UploadItem[],
      /** What was agreed on isn't what will be stored. */
      losesApproval: false,
    },
    load: Boolean(id) && (() => $api.purchaseFormDetails({ id })),
    toFields,
  })
  const { fields } = form

  /** The app may have been reloaded on the picker's page: the order comes after the choice then. */
  function fillIn(choice: () => void) {
    forgetPicks()
    const { answer } = form.stored
    // Without an answer the choice waits for it, since the arriving order would otherwise
    // overwrite what was just picked. The watcher runs once, so later answers don't put the choice
    // in again.
    if (answer.value) choice()
    else watch(answer, choice, { once: true })
  }
  const askContract = useHandover(chosenContract, (contract) => fillIn(() => (fields.contract = contract)))
  // Only title and material_id are replaced; quantity, unit, brand and remark of the item stay as
  // typed.
  const askMaterial = useHandover(chosenMaterial, ({ id: material_id, name: title }) =>
    fillIn(() => Object.assign(fields.items[given.asked]!, { title, material_id })),
  )

  // Files and links go out as JSON text, which toFields reads back. form_ids joins the checked ids
  // of all groups: 1 and 2 in one group and 3 in another give '1,2,3'. For type 1 contract_id is
  // sent empty.
  const toSave = (): SavedOrder => ({
    ...workspaceIds(),
    id,
    type,
    contract_id: type === 0 ? fields.contract?.contractId : '',
    plan_time: fields.plan_time,
    remark: fields.remark,
    item: fields.items,
    attachment: JSON.stringify(fields.files),
    form_object: JSON.stringify(fields.links),
    form_ids: fields.links.flatMap(({ checked }) => checked).join(),
  })

  return {
    form,
    fields,
    toSave,
    pickContract: () =>
      askContract('pages/form/contractList', { title: '采购订单', project_id: fields.projectId }),
    pickMaterial(item: WantedItem) {
      // The item must be an entry of fields.items itself. For a copy the place would be -1, and
      // the choice would have nothing to fill.
      given.asked = fields.items.indexOf(item)
      askMaterial('pages/form/materialsList', { title: '物料' })
    },
    addItem: () => fields.items.push(newItem()),
  }
}
