/*
 * Defines the construction contract form and keeps a project to one main contract. On saving,
 * complete turns the chosen kind into the column ext4, and check then uses that column to look for
 * a main contract already there. The sample writes one main contract followed by 22 supplementary
 * ones, which fits the same rule.
 */
import { refuse } from '../../../core/reply'
import { day, whole } from '../../../sample/writer'
import { valueOf } from '../../forms/fields'
import {
  area,
  attachments,
  date,
  entries,
  money,
  must,
  number,
  radio,
  text,
} from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'

const works = [
  '桩基工程',
  '基坑支护工程',
  '地下室防水工程',
  '外墙保温工程',
  '铝合金门窗工程',
  '消防工程',
  '电梯采购安装工程',
  '石材幕墙工程',
  '园林景观工程',
  '室外管网工程',
  '公共部位精装修工程',
  '弱电智能化工程',
  '人防工程',
  '钢结构雨棚工程',
  '栏杆百叶工程',
  '车库地坪工程',
  '泛光照明工程',
  '充电桩工程',
  '标识标牌工程',
  '高低压配电工程',
  '太阳能热水工程',
  '燃气管道工程',
]

const terms = [
  ['承包方式', '包工包料'],
  ['预付款', '10%'],
  ['月进度款', '80%'],
  ['验收合格付至', '85%'],
  ['结算付至', '97%'],
  ['保修期', '两年'],
].map(([value1, value2]) => ({ value1, value2 }))

export const constructionContracts = template(
  20,
  '施工合同',
  [
    text('合同名称', must),
    text('合同编号'),
    radio('合同性质', ['主合同', '补充合同'], must),
    date('签订日期'),
    money('合同造价'),
    number('工期', { unit: '日历天' }),
    date('计划开工时间'),
    date('计划完工时间'),
    area('质量要求'),
    entries('其他信息'),
    area('备注'),
    attachments(),
  ],
  {
    naming: ['合同编号', '合同名称'],
    // 1 is the main contract; all others add to it.
    complete: (columns, fields) => {
      // Stored as text because check and its query both compare with the string '1'. A kind other
      // than 主合同 counts as supplementary.
      columns.ext4 = valueOf(fields, '合同性质') === '主合同' ? '1' : '0'
    },
    check: ({ ext4 }, { db, formId, place, id }) => {
      // Looks within the same company, form and project. Leaving out the record's own id lets the
      // main contract be edited and saved again, and a deleted main contract doesn't block a new
      // one.
      const other = db.get(
        `select 1 from form_records where company_id = ? and form_id = ? and project_id = ? and ext4 = '1'
           and id <> ? and deleted_at is null`,
        place.company_id,
        formId,
        place.project_id,
        id,
      )
      // Both conditions are needed: a supplementary contract may be saved whether or not a main
      // one exists.
      if (ext4 === '1' && other) refuse('项目已有主合同，请选择补充合同')
    },
    sample(writer) {
      // Number 0 starts on day 40 and runs 730 days from day 55 to day 785; number 1 starts on day
      // 49 and runs 50 days from day 64 to day 114.
      const add = (name: string, number: number, price: number, isMain: boolean) => {
        const start = 40 + number * 9
        writer.add('施工合同', day(start), {
          合同名称: name,
          合同编号: `SGHT-2026-${String(number + 1).padStart(3, '0')}`,
          合同性质: isMain ? '主合同' : '补充合同',
          签订日期: day(start),
          合同造价: String(price),
          工期: String(isMain ? 730 : 45 + number * 5),
          计划开工时间: day(start + 15),
          计划完工时间: day(start + (isMain ? 745 : 60 + number * 5)),
          质量要求: '符合国家现行施工质量验收规范合格标准。',
          其他信息: whole({ option: terms }),
        })
      }
      add('滨江花园二期住宅楼工程施工总承包合同', 0, 186_500_000, true)
      works.forEach((work, index) =>
        add(`${work}施工合同`, index + 1, 380_000 + ((index * 7) % 22) * 265_000, false),
      )
    },
  },
)
