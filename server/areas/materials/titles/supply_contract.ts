/*
 * Defines form 51 for supply contracts, which are open, ended or settled by `check_status3`. The
 * hooks put each turn of that state into words, check the supplier, pass a new name on and count
 * what cites a contract. The samples need the price comparisons and suppliers to exist, and the
 * purchase samples in turn build on these contracts.
 */
import { ENDED, OPEN, SETTLED } from '../../../../src/service/contractState'
import { now } from '../../../core/time'
import { day, linksTo, nth, seconds, textIn } from '../../../sample/writer'
import { renamedIn } from '../../forms/renamedIn'
import { templateOf } from '../../forms/templates'
import {
  area,
  attachments,
  links,
  money,
  must,
  person,
  picked,
  radio,
  text,
} from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { sellers, supplierNamed } from '../../libraries/samples'
import { checkSupplier } from '../../libraries/usableSupplier'

/**
 * The samples store a kind's place in this list as `check_status2`, so 固定单价 is 0; the order
 * differs from the radio's.
 */
const kinds = ['固定单价', '固定总价', '其他']

export const supplyContracts = template(
  51,
  '供应合同',
  [
    text('合同编号'),
    text('合同名称', must),
    picked('供应商', must),
    radio('合同类型', ['固定总价', '固定单价', '其他'], must),
    money('合同价'),
    text('标签', { id: '1710834091029' }),
    person('经办人'),
    area('备注'),
    links(),
    attachments(),
  ],
  {
    naming: ['合同编号', '合同名称'],
    namedByChange: true,
    own: ['check_status3', 'ext3', 'ext4'],
    // The order matters: settled is told even if it was settled before, then an unchanged state
    // ends it. What remains after OPEN is a contract now ended, either from settled or from open.
    told({ check_status3, ext4 }, before) {
      if (Number(check_status3) === SETTLED) return `结算了供应合同：¥${ext4}`
      if (check_status3 === before.check_status3) return
      if (Number(check_status3) === OPEN) return '恢复了供应合同'
      return Number(before.check_status3) === SETTLED ? '撤销了供应合同的结算' : '结束了供应合同'
    },
    copied: { search_find3: '标签' },
    // Set once; later saves keep the first time.
    complete: (columns) => (columns.ext3 ||= String(now())),
    check: checkSupplier,
    afterChange: renamedIn('合同名称', { title: '收支明细', column: 'ext4', field: '合同名称' }),
    // Without `having`, a count over no rows would still give a row with 0; with it, only forms
    // that cite the contract appear. `ext4` holds the id as text, hence the cast.
    citedBeside: (db, { id, company_id, project_id }) =>
      db.all<{ form_title: string; count: number }>(
        `select '采购订单' as form_title, count(*) as count from purchase_orders
         where project_id = ?1 and contract_id = ?2 having count(*) > 0
         union all
         select '收支明细', count(*) from form_records
         where company_id = ?3 and form_id = ?4 and project_id = ?1 and ext4 = cast(?2 as text) and deleted_at is null
         having count(*) > 0`,
        project_id,
        id,
        company_id,
        templateOf('收支明细').id,
      ),
    sample(writer) {
      const { db, companyId, projectId } = writer
      for (const [tag] of sellers) {
        db.run("insert into form_history values (?, ?, 51, '标签', ?)", companyId, projectId, tag)
      }
      const names = sellers.flatMap(([group, names]) => names.map((name) => ({ group, name })))
      for (let number = 0; number < 24; number++) {
        const { group, name } = nth(names, number)
        const kind = nth(kinds, number)
        // Number 1 gives 86,000 + 17 × 41,500 = 791,500, and being settled it stores 98% of that,
        // 775670.
        const price = 86_000 + ((number * 17) % 24) * 41_500
        const comparison = nth(writer.made('量价对比'), number)
        // Four settled, three ended, the rest open; the purchase samples skip exactly these first
        // seven.
        const state = number < 4 ? SETTLED : number < 7 ? ENDED : OPEN
        const short = name.replace(/(有限公司|经营部|商行)$/, '')
        const values = {
          合同编号: `GYHT-2026-${String(number + 1).padStart(3, '0')}`,
          合同名称: `${short}${group === '租赁' ? '租赁' : '供货'}合同`,
          供应商: supplierNamed(writer, name),
          合同类型: kind,
          合同价: kind === '固定总价' ? String(price) : '',
          标签: group,
          经办人: '黄文斌',
          关联表单: linksTo({ ...comparison, name: textIn(comparison.values.选择物料) }),
        }
        const date = day(45 + number * 9)
        writer.add('供应合同', date, values, {
          check_status2: kinds.indexOf(kind),
          check_status3: state,
          cite_id: comparison.id,
          ext3: seconds(date),
          ext4: state === SETTLED ? String(Math.round(price * 0.98)) : '',
        })
      }
    },
  },
)
