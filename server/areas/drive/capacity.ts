/*
 * Adds up the bytes in a company's drive and splits them between the company itself and its
 * project departments, and by space, application folder and bin. One query reduces the entries to
 * a few sums, and the figures in use are filters over those rows. Naming a project narrows the
 * project figures but not the company's.
 */
import type { DriveCapacity } from '../../../src/service/types/drive'
import { companyOf } from '../../core/access'
import type { CallOf } from '../../core/family'
import { inKilobytes, SPACE } from './entries'

/** Of a company's drive, in GB. */
export const CAPACITY = 100

interface Share {
  project_id: number
  isSpace: 0 | 1
  isDeleted: 0 | 1
  bytes: number
}

/**
 * How much of the drive is in use. Spaces and folders of applications know their sizes. What a project department has
 * thrown away counts where it was.
 */
export function driveCapacity(call: CallOf<'qvBankInfo'>): DriveCapacity {
  const { db, params } = call
  const { companyId } = companyOf(call)
  // Entries in use are read at the top level alone, since a parent's bytes include what lies in
  // it. Throwing an entry away takes its bytes off its parents, so the second half adds them back
  // under the type of the root.
  const shares = db.all<Share>(
    `select project_id, type = ${SPACE} as isSpace, 0 as isDeleted, sum(bytes) as bytes from drive_items
     where company_id = ?1 and parent_id = 0 and deleted_at is null group by project_id, isSpace
     union all
     select d.project_id, r.type = ${SPACE}, 1, sum(d.bytes) from drive_items d join drive_items r on r.id = d.root_id
     where d.company_id = ?1 and d.deleted_at is not null group by 1, 2`,
    companyId,
  )
  const sum = (wanted: (share: Share) => unknown) =>
    inKilobytes(shares.filter(wanted).reduce((total, { bytes }) => total + bytes, 0))
  // Project 0 stands for the company itself.
  const ofCompany = ({ project_id }: Share) => !project_id
  const asked = params.id('project_id')
  const ofProjects = ({ project_id }: Share) => project_id > 0 && (!asked || project_id === asked)
  const projects = db.all<{ id: number; project_name: string }>(
    'select id, project_name from projects where company_id = ? order by id',
    companyId,
  )
  // The company's menu and dish figures leave out the bin, which has a figure of its own; those of
  // the projects include it.
  return {
    size_sum_count: CAPACITY,
    company_size_total: sum(ofCompany),
    company_menu_total: sum((share) => ofCompany(share) && !share.isSpace && !share.isDeleted),
    company_dish_total: sum((share) => ofCompany(share) && share.isSpace && !share.isDeleted),
    company_del_total: sum((share) => ofCompany(share) && share.isDeleted),
    project_size_total: sum(ofProjects),
    project_menu_total: sum((share) => ofProjects(share) && !share.isSpace),
    project_dish_total: sum((share) => ofProjects(share) && share.isSpace),
    project_list: projects
      .filter(({ id }) => !asked || id === asked)
      .map((project) => ({ ...project, size_num: sum(({ project_id }) => project_id === project.id) })),
  }
}
