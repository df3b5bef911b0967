/*
 * Generates the sample sheets that cite one another: design changes, instructions, contact sheets,
 * acceptances and visas. Order is essential, because a sheet stores the ids of those it cites:
 * changes come first, instructions and contact sheets refer to them, acceptances refer to
 * instructions, and visas refer to an instruction and a contact sheet. The arrays changed, ordered
 * and asked keep the written records for the later steps.
 */
import { day, linksTo, nth, seconds, whole, type RecordWriter } from '../../../sample/writer'
import { about } from '../../../sample/places'

const changes = [
  '外墙保温材料由岩棉改为真空板',
  '后浇带位置调整',
  '楼梯间增设防火门',
  '屋面排水坡度修改',
  '管井尺寸加大',
  '门窗洞口标高调整',
  '增加构造柱',
  '卫生间降板做法修改',
]
const requests = [
  '预留洞口位置确认事宜',
  '钢筋进场复检结果',
  '模板支撑体系验算',
  '塔吊附墙点位协调',
  '临时用电增容',
  '样板间饰面材料选样',
  '交叉作业面移交',
]
const orders = [
  '立即整改临边防护',
  '暂停浇筑并复核标高',
  '按变更图施工',
  '加密脚手架连墙件',
  '清理建筑垃圾',
  '补做隐蔽验收',
]
const acceptances = [
  '钢筋隐蔽验收',
  '模板工程验收',
  '砌体工程验收',
  '防水闭水试验',
  '外脚手架验收',
  '样板验收',
  '管道压力试验',
]
const extras = [
  '土方外运增加',
  '签证拆除原有基础',
  '夜间抢工增加人工',
  '停水停电误工',
  '增加临时围挡',
  '地下障碍物清除',
]

/**
 * Row numbers start at 0 and printed ones at 1, so BG with 0 gives BG-2026-001.
 */
const code = (prefix: string, number: number) => `${prefix}-2026-${String(number + 1).padStart(3, '0')}`

export function addSheets(writer: RecordWriter): void {
  // Costs of the first 20 lie between -9,800 and 28,900, so savings occur as well: row 0 gives
  // -9,800, row 1 gives 18 * 2,150 - 9,800 = 28,900.
  const changed = Array.from({ length: 26 }, (_, number) => {
    const date = day(50 + number * 11)
    // The last ones haven't been priced yet.
    const cost_num = number < 20 ? ((number * 37) % 19) * 2_150 - 9_800 : ''
    const values = {
      编号: code('BG', number),
      主题: about(changes, number),
      变更时间: date,
      详情: `经设计、建设、监理、施工四方确认：${about(changes, number)}。\n具体做法详见附图。`,
    }
    return writer.add('设计变更单', date, values, { ext3: seconds(date), cost_num })
  })
  const ordered = Array.from({ length: 24 }, (_, number) => {
    const date = day(55 + number * 11)
    const change = nth(changed, number)
    const values = {
      编号: code('ZL', number),
      主题: about(orders, number),
      指令日期: date,
      详情: '请在三日内完成，并书面回复。',
      关联表单: linksTo(change),
    }
    return writer.add('指令单', date, values, { ext3: seconds(date), cite_id: change.id })
  })
  const asked = Array.from({ length: 34 }, (_, number) => {
    // number * 3 climbs to 99 although there are 26 changes, so this relies on nth accepting
    // positions past the end. Just the odd rows use the change; the even ones get neither link nor
    // cite_id.
    const change = nth(changed, number * 3)
    const links = number % 2 ? { 关联表单: linksTo(change) } : {}
    const values = {
      编号: code('LX', number),
      主题: about(requests, number),
      详情: `因现场施工需要，请贵方就${about(requests, number)}予以答复。`,
      ...links,
    }
    return writer.add('联系单', day(48 + number * 8), values, { cite_id: number % 2 ? change.id : '' })
  })
  for (let number = 0; number < 24; number++) {
    const date = day(70 + number * 11)
    const order = nth(ordered, number)
    const values = {
      主题: about(acceptances, number),
      验收日期: date,
      经办人: nth(['孙丽', '马超群', '何俊杰'], number),
      备注: '现场检查符合要求，同意进入下道工序。',
      关联表单: linksTo(order),
    }
    writer.add('验收单', date, values, { ext3: seconds(date), cite_id: order.id })
  }
  for (let number = 0; number < 40; number++) {
    addVisa(writer, number, [nth(ordered, number), nth(asked, number)])
  }
}

/** From the drafts of last week back to what has long been approved. */
function addVisa(writer: RecordWriter, number: number, links: Parameters<typeof linksTo>): void {
  // The tests run from the newest rows down, and the first match wins: 37 to 39 get 5, 30 to 36
  // get 1, 22 to 29 get 2. Of the rest, 4 and 13 get 4 and the others 3.
  const state = number > 36 ? 5 : number > 29 ? 1 : number > 21 ? 2 : number % 9 === 4 ? 4 : 3
  // A row in state 5 has no price yet. Row 2 asks for 3,200 + 26 * 1,150 = 33,100 and, being in
  // state 3, is granted 93 % of it, 30,783.
  const price = state === 5 ? '' : String(3_200 + ((number * 13) % 40) * 1_150)
  const explain = state === 4 ? '缺少现场影像资料，退回补充' : state === 3 ? '按实结算' : ''
  const values = {
    编号: whole({ value: code('QZ', number), explain }),
    主题: about(extras, number),
    申报价: price,
    描述: `${about(extras, number)}，工程量经监理现场确认。`,
    关联表单: linksTo(...links),
  }
  // cite_id holds both cited ids joined by a comma, in the order of the links.
  writer.add('签证单', day(60 + number * 7), values, {
    cite_id: links.map(({ id }) => id).join(),
    price1: price,
    check_status2: state,
    price2: state === 3 ? String(Math.round(Number(price) * 0.93)) : '',
  })
}
