/*
 * Fills the first project with 29 sample orders: 18 completed ones spread over past months, then
 * one for each of the eleven lives. Orders are added, approved and moved by the functions that the
 * application itself uses, each given a time in the past; only the purchase is written straight
 * into the table. The users, contracts and materials have to exist before this runs, because they
 * are looked up and not created.
 */
import { purchaseExtras, addExtra } from '../../../../src/service/extras'
import type { StatusAction } from '../../../../src/service/purchaseActions'
import type { FormField } from '../../../../src/service/types/formField'
import type { Database } from '../../../core/database'
import type { User } from '../../../core/family'
import { dayOf, now, secondOf } from '../../../core/time'
import { sampleFiles } from '../../../sample/files'
import type { Sample } from '../../../sample/sample'
import { nth } from '../../../sample/writer'
import { valueOf } from '../../forms/fields'
import { templateOf, type FormName } from '../../forms/templates'
import { sampleMaterials } from '../../libraries/sampleMaterials'
import { checkOrder, startApproval } from './check'
import { findOrder, itemsOf } from './order'
import { moveOrder } from './status'
import { addOrder } from './write'

const CREATOR = '马超群'
const BUYER = '黄文斌'
const SUBMITTER = '孙丽'
const FIRST_APPROVER = '周志强'
const SECOND_APPROVER = '许敏'

type Step = 'submit' | 'agree' | 'agree again' | 'reject' | 'buy' | StatusAction

/**
 * Two different people agree one after the other. A life that stops after the first 'agree' leaves
 * its order under approval.
 */
const agreed: Step[] = ['submit', 'agree', 'agree again']

/** Each stands for a state in which an order can be; the latest comes last. */
const lives: { steps: Step[]; remark: string }[] = [
  { steps: [...agreed, 'take', 'buy', 'complete'], remark: '送货至2号门，卸货前联系库管员。' },
  { steps: [...agreed, 'take', 'buy', 'complete'], remark: '' },
  { steps: ['submit', 'reject'], remark: '数量请按最新图纸核对。' },
  { steps: [...agreed, 'cancel'], remark: '' },
  { steps: [...agreed, 'take', 'buy'], remark: '分两车送，间隔半天。' },
  { steps: [...agreed, 'take'], remark: '随货附质保书和炉批号。' },
  { steps: agreed, remark: '五层梁板浇筑用，务必准时。' },
  { steps: agreed, remark: '' },
  { steps: ['submit', 'agree'], remark: '样品已由技术组确认。' },
  { steps: ['submit'], remark: '' },
  { steps: [], remark: '' },
]

/** What no library holds. */
const typedItems = [
  { title: '养护用塑料薄膜', unit: '卷' },
  { title: '定制预埋件 M-3', unit: '件' },
  { title: '彩条布', unit: '张' },
  { title: '施工警示牌', unit: '块' },
]

const A_DAY = 24 * 3600

/** A project department's orders of the last months: some in every state, and enough ended ones for a long list. */
export const sampleOrders: Sample = async (service) => {
  const { db } = service
  // Awaited before the transaction begins, because the callback of the transaction runs without
  // waiting.
  const files = JSON.stringify(await sampleFiles(service))
  const place = db.get<{ company_id: number; project_id: number }>(
    'select company_id, id as project_id from projects order by id',
  )!
  const person = (name: string) =>
    db.get<User>('select id, username, mobile from users where username = ?', name)!
  const recordsOf = (title: FormName) =>
    db
      .all<{ id: number; fields: string }>(
        `select r.id, c.data_object as fields from form_records r join form_contents c on c.record_id = r.id
         where r.company_id = ? and r.form_id = ? and r.deleted_at is null order by r.id`,
        place.company_id,
        templateOf(title).id,
      )
      .map(({ id, fields }) => ({ id, fields: JSON.parse(fields) as FormField[] }))
  const contracts = recordsOf('供应合同')
  const materials = recordsOf('物料库').slice(0, sampleMaterials.length)

  // Everything varies by number alone. Number 4 has a contract, the files and two items, of 6 + 28
  // = 34 and 6 + 33 = 39 units, is made at 08:14 and planned for 8 days later.
  const life = (number: number, { steps, remark }: (typeof lives)[number], daysAgo: number) => {
    // Numbers run from 0 to 28, which gives minutes 10 to 38; from 50 on this would be no valid
    // time.
    const at = secondOf(`${dayOf(now() - Math.round(daysAgo * A_DAY))} 08:${10 + number}`)!
    // Numbers 2, 5, 8 and so on have no contract. They get three items: the first from the
    // library, the others typed in.
    const isContract = number % 3 !== 2
    const items = Array.from({ length: 1 + (number % 3) }, (_, place) => {
      const { id, fields } = nth(materials, number * 4 + place)
      const unit = valueOf(fields, '计量单位')
      const name = ['物料名称', '型号'].map((title) => valueOf(fields, title)).join(' ')
      const typed = { ...nth(typedItems, number + place), material_id: '' }
      // A library title ends with a space and its unit, the form from which the one-line list of
      // materials cuts the unit off again.
      const what = !isContract && place ? typed : { title: `${name} ${unit}`, material_id: id, unit }
      return {
        ...what,
        num: String(6 + ((number * 7 + place * 5) % 40)),
        brand: place ? '' : '国标',
        item_remark: '',
      }
    })
    const id = addOrder(
      { db, user: person(CREATOR) },
      place,
      {
        type: isContract ? 0 : 1,
        contract_id: isContract ? nth(contracts.slice(7), number).id : 0,
        plan_time: dayOf(at + (4 + (number % 5)) * A_DAY),
        remark,
        attachment: number % 3 === 1 ? files : '',
        form_object: '',
        form_ids: '',
      },
      items,
      at,
    )
    // Steps are 40 minutes apart, so a completed order has gone through its six steps four hours
    // after it was made.
    steps.forEach((step, place) => take(db, id, step, at + (place + 1) * 2400, person))
  }

  // One transaction keeps all the orders or, if a step throws, none.
  db.transaction(() => {
    // Alternates between the first two lives, both completed, from 110 days ago to 25.
    for (let number = 0; number < 18; number++) life(number, lives[number % 2]!, 110 - number * 5)
    // Counting goes on at 18, so that the variation continues, and the days run from 12 down to 1.
    lives.forEach((each, number) => life(number + 18, each, 12 - number * 1.1))
  })
}

function take(db: Database, id: number, step: Step, at: number, person: (name: string) => User): void {
  // Read anew at every step, because the step before has changed the order's status or flow.
  const order = findOrder(db, id)!
  const as = (name: string) => ({ db, user: person(name) })
  // Each step is done by the person whose part it is. What isn't named here, such as 'take' and
  // 'complete', is done by the buyer, who must be the same in both.
  switch (step) {
    case 'submit':
      return startApproval(as(SUBMITTER), order, at)
    case 'agree':
      return checkOrder(as(FIRST_APPROVER), order, 1, at)
    case 'agree again':
      return checkOrder(as(SECOND_APPROVER), order, 1, at)
    case 'reject':
      return checkOrder(as(FIRST_APPROVER), order, 2, at)
    case 'buy':
      return buy(db, id)
    case 'cancel':
    case 'restore':
      return moveOrder(as(CREATOR), order, step, at)
    default:
      return moveOrder(as(BUYER), order, step, at)
  }
}

/** The first item is bought with tax and freight, as most are. */
function buy(db: Database, orderId: number): void {
  const [first] = itemsOf(db, orderId)
  if (!first) return
  const extras = purchaseExtras()
  for (const extra of extras) if (['运费', '含税', '品牌'].includes(extra.name)) addExtra(extra)
  // Tax and brand are found by position, second and third of the extras, while the loop above goes
  // by name. A change in that order, or a list without these options, would break the lines below.
  const [, tax, brand] = extras
  tax!.options![1]!.value = 13
  brand!.options![0]!.value = '国标'
  // As much is bought as was ordered. The price depends on the order's id: id 4 gives 280 + 4 *
  // 45.5 = 462, and the highest possible is 644.
  db.run(
    'update purchase_items set purchase_num = num, purchase_price = ?, additional = ? where id = ?',
    String(280 + (orderId % 9) * 45.5),
    JSON.stringify(extras),
    first.id,
  )
}
