/*
 * Writes the general facts and the final account of the project with the lowest id, and does
 * nothing in a database without projects.
 */
import { nextId } from '../../core/ids'
import type { Sample } from '../../sample/sample'

/**
 * Turns { 合同工期: '780日历天' } into [{"label":"合同工期","value":"780日历天"}], keeping the order of the
 * entries.
 */
const facts = (entries: Record<string, string>) =>
  JSON.stringify(Object.entries(entries).map(([label, value]) => ({ label, value })))

const units = {
  建设单位: '滨江城建开发有限公司',
  施工单位: '青禾建设工程有限公司',
  监理单位: '恒正工程监理有限公司',
  设计单位: '城市建筑设计研究院',
  勘察单位: '东南岩土勘察有限公司',
}

const others = {
  工程地点: '滨江区江南大道88号',
  建筑面积: '68,420平方米，其中地下15,300平方米',
  结构形式: '剪力墙结构，地上26层，地下2层',
  合同工期: '780日历天',
}

/** The first project department has submitted its final account; the others have still to fill in everything. */
export const sampleFinance: Sample = ({ db }) => {
  const project = db.get<{ id: number }>('select id from projects order by id')
  if (!project) return
  db.run(
    `insert into project_overviews (id, project_id, participating_unit, other, remark) values (?, ?, ?, ?, ?)`,
    nextId(db),
    project.id,
    facts(units),
    facts(others),
    '本工程为市级重点民生项目，夜间22:00后禁止产生噪声的施工。',
  )
  // The close price is not known yet, but its column is not null, so it has to be written as an
  // empty text.
  db.run(
    `insert into settlements (id, project_id, approval_time, approval_price, close_price)
     values (?, ?, '2026-11-20', '18,652,000', '')`,
    nextId(db),
    project.id,
  )
}
