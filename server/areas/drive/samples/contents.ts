/** A folder holds others; a file is named with its size in KB. */
export interface Content {
  /**
   * The kind of value decides: a number makes a file, so 46 is stored as 46 * 1024 = 47,104 bytes,
   * and an object makes a folder, which stays empty for `{}`. Names ending in ".png" become
   * images, others texts.
   */
  [name: string]: number | Content
}

/**
 * People are given by username and must exist among the users, since their ids are looked up by
 * it. Each should stand in one group of a space, as a member row is inserted for every mention.
 */
interface Space {
  name: string
  /** Counted from 0; without one it lies in the company's drive. */
  project?: number
  owner: string
  admins?: string[]
  /**
   * They take turns with the owner as makers of the content; administrators and readers make none.
   */
  editors: string[]
  readers: string[]
  content: Content
}

/**
 * Project numbers are places in the list of projects sorted by id, so these entries need at least
 * two projects. The order counts too, because creation times run on from one space to the next.
 */
export const spaces: Space[] = [
  {
    name: '工程技术资料',
    owner: '陈建华',
    admins: ['方志远'],
    editors: ['周志强', '吴海涛', '孙丽'],
    readers: ['林晓燕', '马超群', '石磊'],
    content: {
      施工工艺标准: { '外墙保温施工工艺.txt': 46, '防水工程细部节点.png': 12_650, '样板墙.png': 1780 },
      规范图集: { '混凝土结构构造图集.png': 36_200, '建筑防火要点.txt': 24 },
      竣工项目: {},
      '技术交底模板.txt': 12,
      '现场标准化图例.png': 2310,
    },
  },
  {
    name: '行政与制度',
    owner: '林晓燕',
    editors: ['夏雨欣'],
    readers: ['陈建华', '孙丽', '许敏', '周志强'],
    content: {
      会议纪要: { '6月经营例会纪要.txt': 16, '安全生产专题会纪要.txt': 11 },
      '员工手册（2026版）.txt': 46,
      '考勤与休假办法.txt': 22,
    },
  },
  {
    name: '施工图纸',
    project: 0,
    owner: '周志强',
    admins: ['孙丽'],
    editors: ['马超群', '宋立军'],
    readers: ['黄文斌', '何俊杰', '许敏'],
    content: {
      建筑: { '标准层平面图.png': 5230, '屋面排水平面图.png': 4110, '楼梯详图.png': 2870 },
      结构: { '3号楼五层梁板配筋图.png': 6940, '基础平面图.png': 5580 },
      机电: { '配电房设备布置图.png': 3020 },
      '图纸目录.txt': 9,
    },
  },
  {
    name: '现场照片',
    project: 0,
    owner: '孙丽',
    editors: ['周志强', '马超群', '何俊杰'],
    readers: ['陈建华', '黄文斌'],
    content: { 样板间: { '厨房瓷砖样板.png': 1920 }, '3号楼封顶.png': 2740, '安全通道搭设.png': 2150 },
  },
  {
    name: '工程资料',
    project: 1,
    owner: '吴海涛',
    editors: ['孙丽', '邓文辉'],
    readers: ['马超群'],
    content: { 验收记录: { '基槽验收记录.txt': 14 }, '教学楼总平面图.png': 4870 },
  },
]

/** What lies in the folders of applications, by their names. */
export const applicationFiles: Record<string, Content> = {
  制度文件: { 安全管理: { '安全生产责任制.txt': 28 }, '合同管理办法.txt': 31, '公章使用流程.png': 640 },
  投标资料: { 资质证书: { '建筑工程总承包资质.png': 2210 }, '投标承诺书模板.txt': 14 },
  工程款报审: { 六月: { '形象进度照片.png': 3360, '工程量清单说明.txt': 26 }, '报审流程.png': 780 },
  现场影像: { '塔吊安装验收.png': 3120, '基坑支护.png': 2890 },
  结算资料: {
    送审资料: { '工程结算书.txt': 62, '竣工图确认单.png': 1980 },
    '结算编制说明.txt': 34,
    '送审签收单.png': 1240,
  },
}

/** These lie in the recycle bin. */
export const deleted = ['考勤与休假办法.txt', '现场标准化图例.png', '安全通道搭设.png', '合同管理办法.txt']
