/*
 * Builds the template of the supplier library, with its standing, its groups and its sample
 * records. Before a record is stored its columns are completed from the rating code and the
 * earlier record; after a change the groups and the names shown in prices follow. The samples go
 * the same way by hand: they work out both status columns themselves and create a group before the
 * suppliers in it.
 */
import {
  isBlacklisted,
  ratingCode,
  savedStanding,
  supplierRatings,
} from '../../../../src/service/supplierStanding'
import { nextId } from '../../../core/ids'
import { day, nth, whole } from '../../../sample/writer'
import { renamedIn } from '../../forms/renamedIn'
import {
  attachments,
  folded,
  later,
  lines,
  must,
  radio,
  rows,
  supplierGroups,
  text,
} from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { followGroups } from '../regroup'
import { sellers } from '../samples'

const bank = [text('纳税人识别号'), text('开户银行'), text('银行账号'), text('注册地址')]

const contacts = ['钱伟明', '汤佳', '冯国栋', '蒋琴', '沈浩', '韩雪', '杨勇', '朱明华']
const ratings = ['优质', '普通', '普通', '优质', '未评级', '普通', '较差', '待确认', '黑名单'] as const

/**
 * Prices are found by `cite_id`, which the `complete` of material_price.ts fills from its supplier
 * field. Title, column and field label here have to stay in step with that template.
 */
const renameInPrices = renamedIn('供应商名称', { title: '物料单价', column: 'cite_id', field: '供应商' })

export const suppliers = template(
  5,
  '供应商库',
  [
    text('供应商名称', { ...must, id: '1710314654934' }),
    text('主营产品', { id: '1710314666805' }),
    supplierGroups('分组', { ...later, id: '1742960905009' }),
    rows('联系人', '添加联系人', [text('联系人'), text('联系电话', { screate: '是' })], {
      id: '1710751032306',
    }),
    radio('供应商评定', [...supplierRatings], {
      ...later,
      value: '未评级',
    }),
    folded('开票信息', bank),
    lines('其他信息', { ...later, id: '1742955409142' }),
    attachments(),
  ],
  {
    ofCompany: true,
    naming: ['供应商名称'],
    own: ['check_status'],
    // There are just two messages: whatever standing is not the blacklist reads as having left it.
    told: (after) => (isBlacklisted(after) ? '将供应商加入了黑名单' : '将供应商移出了黑名单'),
    recycled: true,
    complete: (columns, _, before) => {
      // An empty group column becomes "-1", also when it holds an empty text.
      columns.ext1 ||= '-1'
      // `check_status` is worked out anew from the earlier record and `check_status2`, so a value
      // that came in for it is overwritten.
      columns.check_status = String(savedStanding(before, columns.check_status2))
    },
    afterChange(author, id) {
      followGroups(author, id)
      renameInPrices(author, id)
    },
    sample(writer) {
      // Counts on across the groups, so ratings, contacts and phone numbers do not start again
      // with the next group.
      let number = 0
      sellers.forEach(([group, names, products], sort) => {
        // The id is needed before the suppliers are written, since both their group option and
        // `ext1` point to it.
        const id = nextId(writer.db)
        writer.db.run('insert into supplier_groups values (?, ?, ?, ?)', id, writer.companyId, group, sort)
        for (const name of names) {
          // The count goes up here, so the lines below see it one higher. The first supplier has
          // rating 0, then `number` is 1: two contacts, numbers 1 and 2 of the list, with phones
          // ending in 1002 and 1003. The second has one contact, ending in 1004, so no phone comes
          // twice.
          const rating = nth(ratings, number++)
          const option = [{ id, group_name: group, value: group, count: names.length }]
          const people = [0, 1].slice(0, 1 + (number % 2)).map((offset) => ({
            联系人: nth(contacts, number + offset),
            联系电话: String(13_900_001_000 + number * 2 + offset),
          }))
          const values = {
            供应商名称: name,
            主营产品: products,
            联系人: people,
            供应商评定: rating,
            分组: whole({ option }),
          }
          const check_status2 = ratingCode(rating)
          // There is no earlier record for a sample, hence the undefined.
          const check_status = savedStanding(undefined, check_status2)
          writer.add('供应商库', day(5 + number), values, { ext1: id, check_status, check_status2 })
        }
      })
    },
  },
)
