/*
 * Generates sample contracts, insurance policies and letters for a project. The three functions
 * are independent of one another and share only the writer. Dates, amounts and serial numbers are
 * computed from the row number, so the same row gets the same offsets and sums on each run. Along
 * with the form values they pass columns such as ext3 and ext4, which repeat a form value in a
 * plain form.
 */
import { day, nth, seconds, whole, type RecordWriter } from '../../../sample/writer'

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

export function addContracts(writer: RecordWriter): void {
  // Number 0 is the main contract, and the offsets grow with the number. The planned end is the
  // start plus 15 days plus the duration: contract 2 starts on day 58, is planned from day 73 and
  // runs 55 days to day 128.
  const add = (name: string, number: number, price: number, isMain: boolean) => {
    const start = 40 + number * 9
    const values = {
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
    }
    writer.add('施工合同', day(start), values, { ext4: isMain ? 1 : 0 })
  }
  add('滨江花园二期住宅楼工程施工总承包合同', 0, 186_500_000, true)
  // Multiplying by 7 before taking the remainder of 22 scatters the prices without repeating one
  // among the 22 works. Index 4 gives 28 % 22 = 6, hence 1,970,000. Numbers start at 1 because the
  // main contract has 0.
  works.forEach((work, index) =>
    add(`${work}施工合同`, index + 1, 380_000 + ((index * 7) % 22) * 265_000, false),
  )
}

const insurers = ['平安财产保险杭州分公司', '人保财险滨江支公司', '太平洋产险浙江分公司']
const policies = [
  '建筑工程一切险',
  '建筑施工人员团体意外险',
  '第三者责任险',
  '安全生产责任险',
  '施工机具损失险',
]

export function addInsurances(writer: RecordWriter): void {
  for (let number = 0; number < 20; number++) {
    // The end moves on faster than the start, so cover lengthens from 110 days for the first
    // policy to 395 for the last.
    const end = day(130 + number * 21)
    const values = {
      保单名称: `${nth(policies, number)}（${nth(['1-3 号楼', '5-8 号楼', '地下室', '配套用房'], number)}）`,
      承保公司: nth(insurers, number),
      保险单号: `PICC3301${String(26_000_131 + number * 977)}`,
      开始时间: day(20 + number * 6),
      截止时间: end,
      保费合计: String(18_600 + number * 4_350),
      保障内容及保额: whole({
        option: [
          { value1: '意外身故伤残', value2: '800000' },
          { value1: '意外医疗', value2: '80000' },
        ],
      }),
    }
    writer.add('工程保险', day(18 + number * 6), values, { ext3: seconds(end) })
  }
}

const letters = [
  ['收文', '关于加强汛期施工安全管理的通知'],
  ['发文', '关于申请办理夜间施工许可的报告'],
  ['收文', '关于开展混凝土结构实体质量检查的通知'],
  ['发文', '关于报送五月份工程进度的函'],
  ['收文', '关于做好扬尘治理工作的通知'],
  ['发文', '关于申请主体结构中间验收的报告'],
  ['收文', '关于召开工程例会的通知'],
  ['发文', '关于外墙材料样板确认的函'],
  ['收文', '关于农民工工资专户管理的通知'],
  ['发文', '关于变更项目安全员的报告'],
] as const

export function addLetters(writer: RecordWriter): void {
  for (let number = 0; number < 32; number++) {
    const [kind, subject] = nth(letters, number)
    const date = day(30 + number * 9)
    // The labels for number and date depend on the kind, so the keys are built: row 0 fills 收文编号
    // with SW-2026-001, row 1 fills 发文编号 with FW-2026-002. Both kinds share one running number.
    const values = {
      类型: kind,
      [`${kind}编号`]: `${kind === '收文' ? 'SW' : 'FW'}-2026-${String(number + 1).padStart(3, '0')}`,
      [`${kind}日期`]: date,
      主题: subject,
      描述: '已传阅项目部各部门，按要求落实并回复。',
    }
    writer.add('收发文', date, values, { ext3: seconds(date), check_status: kind === '收文' ? 1 : 2 })
  }
}
