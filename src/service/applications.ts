/**
 * The applications that every company has, by their titles, in their groups. Menus, pages, rights, messages and pictures
 * follow from this table, in the app and on the service.
 *
 * A new record book begins here. The compiler then asks for what it needs on each side.
 */

interface Group {
  id: number
  title: string
  side: 'company' | 'project'
  /** They are opened from the home, and not from the workbench. */
  onHome?: true
  applications: Record<string, Application>
}

interface Application {
  /** Rights and users' own arrangements are stored under it: it never changes. */
  id: number
  picture: string
  /** The route of its list. */
  page: string
  /** That of one record; none where records have no page of their own. */
  record?: string
}

/** An application that is one page. */
const single = <Picture extends string, Folder extends string>(
  id: number,
  picture: Picture,
  folder: Folder,
) => ({
  id,
  picture: `/static/image/workbench/${picture}.png` as const,
  page: `pages/project/${folder}/index` as const,
})

/** A list, and a page for each record beside it. */
const book = <Picture extends string, Folder extends string>(
  id: number,
  picture: Picture,
  folder: Folder,
) => ({
  ...single(id, picture, folder),
  record: `pages/project/${folder}/details` as const,
})

/** A library of the company, which all its project departments share. */
const library = <Picture extends string, List extends string, Folder extends string>(
  id: number,
  picture: Picture,
  list: List,
  folder: Folder,
) => ({
  id,
  picture: `/static/${picture}.png` as const,
  page: `pages/enterprise/${list}/index` as const,
  record: `pages/resource/${folder}/details` as const,
})

export const applicationGroups = [
  {
    id: 1,
    title: '企业资源库',
    side: 'company',
    applications: {
      供应商库: library(1, 'maintain/gys', 'supplier', 'supplier'),
      物料库: library(2, 'maintain/cailiao', 'material', 'material'),
      劳务特征库: library(3, 'maintain/lwtz', 'labor_services', 'labour'),
      物料单价: library(4, 'maintain/cldj', 'material_price', 'materialsPrice'),
      劳务单价: library(5, 'maintain/lwdj', 'labour_price', 'labourPrice'),
      设备仪器: library(6, 'image/sebei', 'equipment', 'equipment'),
      项目余料: {
        id: 7,
        picture: '/static/image/yuliao.png',
        page: 'pages/enterprise/project_oddments/index',
      },
    },
  },
  { id: 3, title: '自建应用', side: 'company', applications: {} },
  {
    id: 11,
    title: '工程管理',
    side: 'project',
    applications: {
      工程概况: single(21, 'gcgk', 'settlement/project_overview'),
      施工合同: book(22, 'sght', 'workbench/construction'),
      图纸自会审: book(23, 'tzzhs', 'workbench/drawing'),
      施工方案: book(24, 'sgfa', 'workbench/construction_plan'),
      工程保险: book(25, 'gcbx', 'workbench/engineering_insurance'),
      全员日志: {
        ...single(55, 'qyrz', 'workbench/staff_log'),
        record: 'pages/project/workbench/log_detail/index',
      },
      收发文: book(26, 'sfw', 'workbench/send_receive'),
      修订竣工图: book(27, 'xdjgt', 'settlement/built_drawings'),
    },
  },
  {
    id: 12,
    title: '签证与变更',
    side: 'project',
    applications: {
      签证单: book(31, 'qzd', 'workbench/visa_application_form'),
      工期签证: book(32, 'gqqz', 'workbench/construction_visa'),
      设计变更单: book(33, 'sjbgd', 'workbench/design_change'),
      指令单: book(34, 'zld', 'workbench/instruction_sheet'),
      联系单: book(35, 'lxd', 'workbench/contact_form'),
      验收单: book(36, 'sfd', 'workbench/receipt_form'),
    },
  },
  {
    id: 13,
    title: '人工与机械',
    side: 'project',
    applications: {
      用工台账: book(41, 'ygtz', 'workbench/employment_ledger'),
      机械台账: book(42, 'jxtz', 'workbench/mechanical_ledger'),
    },
  },
  {
    id: 14,
    title: '物资管理',
    side: 'project',
    applications: {
      询价比价: book(51, 'xjbj', 'settlement/compare_prices'),
      供应合同: book(52, 'gyht', 'settlement/supply_contract'),
      采购订单: book(53, 'cgdd', 'settlement/purchase_order'),
      库存: {
        ...single(54, 'kc', 'settlement/stock'),
        record: 'pages/project/settlement/stock/recorddetails',
      },
      领用: book(56, 'ly', 'settlement/collecting'),
      '借用/归还': book(57, 'jygh', 'settlement/borrowing_returning'),
      余料信息: book(58, 'ylxx', 'settlement/material_statistics'),
      量价对比: book(59, 'tzcl', 'settlement/drawing_sampling'),
    },
  },
  {
    id: 15,
    title: '资金与结算',
    side: 'project',
    applications: {
      收支明细: single(61, 'szmx', 'price/income_expenditure'),
      工程款报审: book(62, 'gckbs', 'workbench/engineering_approval'),
      收发票: single(63, 'sfp', 'settlement/collect_invoices'),
      开发票: single(64, 'kfp', 'settlement/draw_bill'),
      '保证金/押金': book(65, 'bzjyj', 'settlement/deposit'),
      结算资料: single(66, 'jszl', 'settlement/settlement_information'),
    },
  },
  {
    id: 17,
    title: '效率工具',
    side: 'project',
    onHome: true,
    applications: {
      随手拍: {
        id: 89,
        picture: '/static/image/wend-icon.png',
        page: 'pages/project/snapshot/snapshot',
        record: 'pages/project/snapshot/details',
      },
    },
  },
  { id: 16, title: '项目自建应用', side: 'project', applications: {} },
] as const satisfies Group[]

type OfEach<Groups> = Groups extends { applications: infer Applications } ? Applications : never
type Titles<Applications> = Applications extends unknown ? keyof Applications : never
type RowOf<Applications, Title> = Applications extends Record<Title & string, infer Row> ? Row : never
type Applications = OfEach<(typeof applicationGroups)[number]>

/** The title of an application, by which rights are asked for and messages listed. */
export type ApplicationName = Titles<Applications>

/** The routes of an application: `page` for its list, `record` for one record. */
export type RouteOf<Title extends ApplicationName, Key extends 'page' | 'record'> = Title extends unknown
  ? RowOf<Applications, Title> extends Record<Key, infer Route extends string>
    ? Route
    : never
  : never

export type ApplicationPicture = {
  [Title in ApplicationName]: RowOf<Applications, Title>['picture']
}[ApplicationName]

interface Listed extends Application {
  title: ApplicationName
  /** Among those of its group. */
  place: number
  group: (typeof applicationGroups)[number]
  page: RouteOf<ApplicationName, 'page'>
  record?: RouteOf<ApplicationName, 'record'>
}

export const applications = applicationGroups.flatMap((group) =>
  Object.entries(group.applications).map(
    ([title, row], place) => ({ ...row, title, place, group }) as Listed,
  ),
)

/** None for what a company has made itself, and for titles that belong to another application. */
export function applicationCalled(title: ApplicationName): Listed
export function applicationCalled(title: string): Listed | undefined
export function applicationCalled(title: string) {
  return applications.find((one) => one.title === title)
}
