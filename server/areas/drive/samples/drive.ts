import { ADMINISTERS, DOWNLOADS, EDITS, SUPER_ADMIN } from '../../../../src/service/driveRights'
import { now } from '../../../core/time'
import { sampleFiles } from '../../../sample/files'
import type { Sample } from '../../../sample/sample'
import { completeBookFolders } from '../books'
import { addEntry, FILE, FOLDER, SPACE } from '../entries'

/** A folder holds others; a file is named with its size in KB. */
interface Content {
  [name: string]: number | Content
}

interface Space {
  name: string
  /** Counted from 0; without one it lies in the company's drive. */
  project?: number
  owner: string
  admins?: string[]
  editors: string[]
  readers: string[]
  content: Content
}

const spaces: Space[] = [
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

const HOUR = 3600

/** Shared spaces of the company and its sites, with folders, files and people of each right. */
export const sampleDrive: Sample = async (service) => {
  const { db } = service
  completeBookFolders(db)
  const files = new Map((await sampleFiles(service)).map((file) => [file.fileType, file.catalog]))
  const company = db.get<{ id: number }>('select id from companies order by id')!
  const projects = db.all<{ id: number }>('select id from projects order by id').map(({ id }) => id)
  const people = new Map(
    db
      .all<{ id: number; username: string }>('select id, username from users')
      .map(({ id, username }) => [username, id]),
  )
  let time = now() - 60 * 24 * HOUR

  for (const { name, project, owner, admins = [], editors, readers, content } of spaces) {
    const at = { companyId: company.id, projectId: project === undefined ? 0 : projects[project]! }
    const makers = [owner, ...editors]
    let made = 0
    const call = () => {
      const username = makers[made++ % makers.length]!
      return { db, user: { id: people.get(username)!, username, mobile: '' } }
    }
    const root_id = addEntry(call(), at, { type: SPACE, name, created_at: time })
    const letIn = (names: string[], level: number) =>
      names.forEach((member) =>
        db.run('insert into drive_members values (?, ?, ?)', root_id, people.get(member)!, level),
      )
    letIn([owner], SUPER_ADMIN)
    letIn(admins, ADMINISTERS)
    letIn(editors, EDITS)
    letIn(readers, DOWNLOADS)

    const fill = (parent_id: number, inside: Content): void => {
      for (const [entry, value] of Object.entries(inside)) {
        time += 7 * HOUR + 13 * 60
        const place = { name: entry, parent_id, root_id, created_at: time }
        if (typeof value === 'object') fill(addEntry(call(), at, { ...place, type: FOLDER }), value)
        else addEntry(call(), at, { ...place, type: FILE, bytes: value * 1024, ...storedAs(entry) })
      }
    }
    fill(root_id, content)
  }

  function storedAs(name: string) {
    const file_type = name.endsWith('.png') ? 'img' : 'txt'
    return { file_type, catalog: files.get(file_type)! }
  }
}
