/*
 * Holds sample applications for the approval templates and puts their values into a template's
 * controls. The builders at the top make the values for the common kinds, lines lists the
 * applications in a compact form, and sampleApplications turns each line into an object. filled
 * then matches values to controls by name, so the Chinese keys here must equal the names of the
 * controls. Dates are counted from the moment the module is loaded.
 */
import type { ApprovalControl, ControlValue } from '../../../../src/service/types/approvalControl'
import type { AttachmentRef } from '../../../../src/service/types/attachmentRef'

/** What somebody filled in, by the names of the controls; a detail holds a list of rows. */
export interface Values {
  /**
   * A list of Values stands for the rows of a detail, each again keyed by the names of its
   * controls.
   */
  [control: string]: ControlValue | Values[]
}

/** What those who are asked do in turn, by the names below; then the application waits for the next. */
export type Move = 'agree' | 'reject' | 'hand over' | 'add before' | 'send back' | 'withdraw'

interface SampleApplication {
  template: string
  applicant: string
  /** The project department, counted from 0; without one it is for the headquarters. */
  project?: number
  /**
   * May be a fraction: 0.5 is twelve hours ago.
   */
  daysAgo: number
  values: Values
  /**
   * In the order they are made; an empty list leaves the application as it was handed in.
   */
  moves: Move[]
}

/** Who steps in when somebody else is needed. */
export const HELPER = '许敏'

/**
 * The remark that goes with each move. Withdrawing has none, and the type demands a text for every
 * other move, so a new Move needs one here too.
 */
export const opinions: Record<Exclude<Move, 'withdraw'>, string> = {
  agree: '同意',
  reject: '金额与附件不符，请核对后重新提交。',
  'hand over': '本周出差，请代为审批。',
  'add before': '请先核对工程量。',
  'send back': '请补充合同编号后再报。',
}

/**
 * A negative number lies ahead: day(-3) is in three days. The date is that of UTC, written like
 * 2024/05/01.
 */
const day = (daysAgo: number) =>
  new Date(Date.now() - daysAgo * 86_400_000).toISOString().slice(0, 10).replaceAll('-', '/')

/**
 * The total is summed from the items so that the two agree: 360 and 520 give "880".
 */
const expense = (kind: string, note: string, ...items: [string, string][]): Values => ({
  费用类别: kind,
  费用明细: items.map(([项目, 金额]) => ({ 费用项目: 项目, 金额, 发生日期: day(3) })),
  报销总额: String(items.reduce((sum, [, money]) => sum + Number(money), 0)),
  说明: note,
})
/**
 * The unpaid sum is worked out and stays a number, while the sums passed in become text: 860000
 * less 430000 leaves 430000.
 */
const payment = (to: string, sum: number, paid: number, now: number): Values => ({
  收款单位: to,
  合同金额: String(sum),
  已付金额: String(paid),
  未付金额: sum - paid,
  本次付款: String(now),
  付款日期: day(-3),
})
/**
 * The budget is given by hand and not derived from the items. Each item lists name, specification,
 * quantity and unit price, all as text.
 */
const purchase = (budget: string, ...items: [string, string, string, string][]): Values => ({
  说明文字: '已附三家报价。',
  采购明细: items.map(([物料名称, 规格型号, 数量, 预估单价]) => ({ 物料名称, 规格型号, 数量, 预估单价 })),
  预算金额: budget,
  到货日期: day(-7),
})
const leave = (kind: string, days: string, reason: string): Values => ({
  请假类型: kind,
  开始时间: `${day(-1)} 08:00`,
  结束时间: `${day(-2)} 17:30`,
  天数: days,
  事由: reason,
})
/**
 * The seals come last as a rest parameter, so the value is a list even for a single seal.
 */
const seal = (paper: string, copies: string, ...seals: string[]): Values => ({
  印章: seals,
  文件名称: paper,
  份数: copies,
})
const repair = (machine: string, fault: string, cost: string): Values => ({
  设备名称: machine,
  故障情况: fault,
  预计费用: cost,
})

/**
 * The moves are whatever follows the fifth place, so a line for the headquarters has to write out
 * undefined for its project.
 */
type Line = [
  template: string,
  applicant: string,
  project: number | undefined,
  daysAgo: number,
  values: Values,
  ...moves: Move[],
]

/**
 * The project numbers count from 0 and say nothing about ids. The moves have to suit the process
 * of the template, since each is made by whoever is asked at that point.
 */
const lines: Line[] = [
  [
    '费用报销',
    '孙丽',
    undefined,
    0,
    expense('办公费', '第三季度办公用品', ['打印纸', '360'], ['硒鼓', '520']),
  ],
  [
    '费用报销',
    '黄文斌',
    undefined,
    1,
    expense('差旅费', '赴供应商处验货', ['高铁票', '438'], ['住宿', '320']),
    'agree',
  ],
  ['费用报销', '马超群', undefined, 4, expense('交通费', '', ['停车费', '85']), 'agree', 'agree', 'agree'],
  ['费用报销', '孙丽', undefined, 9, expense('招待费', '业主来访', ['午餐', '1260']), 'reject'],
  ['费用报销', '黄文斌', 0, 0.1, expense('交通费', '送检材料', ['打车费', '96'])],
  ['费用报销', '马超群', 0, 2, expense('其他', '现场应急购买', ['雨衣', '450'], ['排水管', '680']), 'agree'],
  ['费用报销', '何俊杰', 1, 12, expense('办公费', '安全标语制作', ['条幅', '760']), 'agree', 'agree'],
  ['付款申请', '黄文斌', undefined, 0.2, payment('杭州宏远钢材有限公司', 860_000, 430_000, 200_000)],
  [
    '付款申请',
    '黄文斌',
    undefined,
    3,
    payment('浙江中联混凝土有限公司', 1_250_000, 750_000, 300_000),
    'agree',
    'agree',
  ],
  [
    '付款申请',
    '许敏',
    undefined,
    16,
    payment('嘉兴永固模板租赁站', 180_000, 60_000, 60_000),
    'agree',
    'agree',
    'agree',
    'agree',
  ],
  ['付款申请', '许敏', 0, 1, payment('滨江劳务服务有限公司', 540_000, 200_000, 120_000), 'agree'],
  ['付款申请', '黄文斌', 0, 5, payment('萧山建材经营部', 76_000, 0, 76_000), 'agree', 'send back'],
  [
    '采购申请',
    '黄文斌',
    undefined,
    0.3,
    purchase('48000', ['安全网', '1.8×6m', '600', '28'], ['安全帽', 'ABS', '200', '35']),
  ],
  [
    '采购申请',
    '黄文斌',
    undefined,
    2,
    purchase('126000', ['螺纹钢', 'HRB400 Φ20', '30', '4200']),
    'agree',
    'add before',
  ],
  ['采购申请', '孙丽', undefined, 7, purchase('5600', ['档案柜', '五节', '8', '700']), 'withdraw'],
  ['采购申请', '黄文斌', 0, 0.5, purchase('32500', ['防水卷材', 'SBS 4mm', '1300', '25'])],
  ['采购申请', '黄文斌', 0, 6, purchase('18900', ['电缆', 'YJV 4×25', '300', '63']), 'agree', 'agree'],
  ['采购申请', '黄文斌', 1, 3, purchase('7200', ['脚手板', '3m', '240', '30']), 'hand over'],
  ['用章申请', '许敏', undefined, 0.4, seal('云栖厂房分包合同', '4', '合同专用章')],
  ['用章申请', '孙丽', undefined, 2, seal('竣工验收申请报告', '6', '公章', '法人章'), 'agree'],
  ['用章申请', '孙丽', 0, 8, seal('工程联系单 018', '3', '项目部章'), 'agree', 'agree'],
  [
    '用车申请',
    '周志强',
    undefined,
    1,
    { 用车时间: `${day(-1)} 08:30`, 目的地: '市建设工程质量检测中心', 事由: '送检钢筋试件' },
  ],
  ['请假', '马超群', undefined, 0, leave('事假', '1', '回老家办理证件')],
  ['请假', '何俊杰', undefined, 3, leave('年假', '2', '家中有事'), 'agree'],
  ['请假', '马超群', 0, 1, leave('病假', '1', '感冒发烧')],
  ['请假', '许敏', undefined, 20, leave('调休', '1', '上月加班调休'), 'withdraw'],
  ['加班', '马超群', undefined, 1, { 加班日期: day(1), 小时数: '4', 事由: '3号楼夜间浇筑' }],
  ['加班', '何俊杰', 0, 2, { 加班日期: day(2), 小时数: '3', 事由: '台风前安全巡查' }, 'agree', 'agree'],
  ['设备维修', '马超群', 0, 0.6, repair('2号塔吊', '回转制动异响', '3500')],
  ['设备维修', '马超群', undefined, 5, repair('钢筋弯曲机', '电机不转', '900'), 'agree'],
  [
    '合同会签',
    '许敏',
    undefined,
    1,
    { 合同名称: '外墙保温分包合同', 对方单位: '杭州恒温节能工程有限公司', 合同金额: '2360000' },
  ],
  [
    '备用金借款',
    '孙丽',
    undefined,
    11,
    { 借款金额: '5000', 事由: '项目部日常开支', 预计归还日期: day(-20), 联系电话: '13800000006' },
    'agree',
  ],
  ['加班', '许敏', undefined, 0.3, { 加班日期: day(0), 小时数: '2', 事由: '月底成本核算' }],
  [
    '备用金借款',
    '马超群',
    undefined,
    0.4,
    { 借款金额: '3000', 事由: '外地调机差旅', 预计归还日期: day(-14), 联系电话: '13800000007' },
  ],
  [
    '合同会签',
    '黄文斌',
    undefined,
    14,
    { 合同名称: '塔吊租赁合同', 对方单位: '杭州巨力机械租赁有限公司', 合同金额: '428000' },
    'agree',
    'reject',
  ],
  ['采购申请', '黄文斌', 0, 10, purchase('65000', ['铝模配件', '通用', '2600', '25']), 'reject'],
]

/** Somebody applies for something nearly every day. */
export const sampleApplications: SampleApplication[] = lines.map(
  ([template, applicant, project, daysAgo, values, ...moves]) => ({
    template,
    applicant,
    project,
    daysAgo,
    values,
    moves,
  }),
)

/** The controls of a template as somebody has filled them in. */
export function filled(
  controls: ApprovalControl[],
  values: Values,
  files: AttachmentRef[],
): ApprovalControl[] {
  // Builds new controls and leaves those of the template untouched, so one template can serve many
  // applications.
  return controls.map((control) => {
    const value = values[control.name]
    // Every attachment gets the same files, in the rows of a detail too; a value under its name is
    // not looked at.
    if (control.type === 'attachment') return { ...control, value: files }
    // A control that the sample doesn't mention becomes empty text, so a misspelt name shows up as
    // a blank field and not as an error.
    if (control.type !== 'detail') return { ...control, value: (value ?? '') as ControlValue }
    // The first entry of a detail's content is the pattern for its rows. Each row copies it and
    // fills the controls inside by the same function: the expense with two items gets two entries.
    const [settings] = control.content
    // Without a value there are no rows and the content ends up empty; the pattern is then never
    // read, which is why settings may be asserted below.
    const rows = (value ?? []) as Values[]
    return {
      ...control,
      content: rows.map((row) => ({ ...settings!, childs: filled(settings!.childs ?? [], row, files) })),
    }
  })
}
