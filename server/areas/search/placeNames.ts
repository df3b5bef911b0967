/*
 * Looks up the names of a company and a project department for showing beside a search hit.
 */
import type { Database } from '../../core/database'

interface PlaceNames {
  company_name: string
  /** Empty on the company side. */
  project_name: string
}

/**
 * The left join keeps the company's row when projectId is 0; companyId must exist.
 */
export const placeNames = (db: Database, companyId: number, projectId: number): PlaceNames =>
  db.get<PlaceNames>(
    `select c.name as company_name, coalesce(p.project_name, '') as project_name
     from companies c left join projects p on p.id = ? where c.id = ?`,
    projectId,
    companyId,
  )!
