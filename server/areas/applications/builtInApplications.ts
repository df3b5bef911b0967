/** The applications that every company has. Their ids and titles are known to the app. */

interface Group {
  id: number
  title: string
  side: 'company' | 'project'
  /** Id, title and picture. */
  applications: [id: number, title: string, icon: string][]
}

export const applicationGroups: Group[] = [
  {
    id: 1,
    title: '企业资源库',
    side: 'company',
    applications: [
      [1, '供应商库', 'maintain/gys'],
      [2, '物料库', 'maintain/cailiao'],
      [3, '劳务特征库', 'maintain/lwtz'],
      [4, '物料单价', 'maintain/cldj'],
      [5, '劳务单价', 'maintain/lwdj'],
      [6, '设备仪器', 'image/sebei'],
      [7, '项目余料', 'image/yuliao'],
    ],
  },
  { id: 3, title: '自建应用', side: 'company', applications: [] },
  {
    id: 11,
    title: '工程管理',
    side: 'project',
    applications: [
      [21, '工程概况', 'image/workbench/gcgk'],
      [22, '施工合同', 'image/workbench/sght'],
      [23, '图纸自会审', 'image/workbench/tzzhs'],
      [24, '施工方案', 'image/workbench/sgfa'],
      [25, '工程保险', 'image/workbench/gcbx'],
      [55, '全员日志', 'image/workbench/qyrz'],
      [26, '收发文', 'image/workbench/sfw'],
      [27, '修订竣工图', 'image/workbench/xdjgt'],
    ],
  },
  {
    id: 12,
    title: '签证与变更',
    side: 'project',
    applications: [
      [31, '签证单', 'image/workbench/qzd'],
      [32, '工期签证', 'image/workbench/gqqz'],
      [33, '设计变更单', 'image/workbench/sjbgd'],
      [34, '指令单', 'image/workbench/zld'],
      [35, '联系单', 'image/workbench/lxd'],
      [36, '验收单', 'image/workbench/sfd'],
    ],
  },
  {
    id: 13,
    title: '人工与机械',
    side: 'project',
    applications: [
      [41, '用工台账', 'image/workbench/ygtz'],
      [42, '机械台账', 'image/workbench/jxtz'],
    ],
  },
  {
    id: 14,
    title: '物资管理',
    side: 'project',
    applications: [
      [51, '询价比价', 'image/workbench/xjbj'],
      [52, '供应合同', 'image/workbench/gyht'],
      [53, '采购订单', 'image/workbench/cgdd'],
      [54, '库存', 'image/workbench/kc'],
      [56, '领用', 'image/workbench/ly'],
      [57, '借用/归还', 'image/workbench/jygh'],
      [58, '余料信息', 'image/workbench/ylxx'],
      [59, '量价对比', 'image/workbench/tzcl'],
    ],
  },
  {
    id: 15,
    title: '资金与结算',
    side: 'project',
    applications: [
      [61, '收支明细', 'image/workbench/szmx'],
      [62, '工程款报审', 'image/workbench/gckbs'],
      [63, '收发票', 'image/workbench/sfp'],
      [64, '开发票', 'image/workbench/kfp'],
      [65, '保证金/押金', 'image/workbench/bzjyj'],
      [66, '结算资料', 'image/workbench/jszl'],
    ],
  },
  { id: 17, title: '效率工具', side: 'project', applications: [[89, '随手拍', 'image/wend-icon']] },
  { id: 16, title: '项目自建应用', side: 'project', applications: [] },
]

/** These have their place on the project's home, so the workbench leaves them out. */
export const HOME_TOOLS = 17

/** Where applications that a company makes itself are listed, unless it says otherwise. */
export const OWN_APPLICATIONS = { company: 3, project: 16 }

const iconAt = (icon: string) => `/static/${icon}.png`

/** The picture of an application by its title; empty for one that no company has. */
export function iconOf(application: string): string {
  const [, , icon = ''] =
    applicationGroups
      .flatMap(({ applications }) => applications)
      .find(([, title]) => title === application) ?? []
  return icon && iconAt(icon)
}

const rows = applicationGroups.flatMap(({ id: group, side, applications }) =>
  applications.map(
    ([id, title, icon], place) => `(${id}, '${side}', ${group}, '${title}', '${iconAt(icon)}', ${place})`,
  ),
)

/** Puts them into the table, also after a change of this file. Nothing in it comes from outside. */
export const storeBuiltInApplications = `
  insert into applications (id, side, group_id, title, icon, sort) values ${rows.join(',\n')}
  on conflict (id) do update set
    side = excluded.side, group_id = excluded.group_id, title = excluded.title, icon = excluded.icon,
    sort = excluded.sort;
`
