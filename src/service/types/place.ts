import type { Id } from '../reply'

/** What belongs to a company. */
export interface InCompany {
  company_id: Id
}

/** What belongs to a project department. */
export interface InProject extends InCompany {
  project_id: Id
}

/** What lies on either side: without a project department (missing, empty or 0) on the company's. */
export interface InWorkspace extends InCompany {
  project_id?: Id
}

/** The page of a list that is asked for; without a size, all of it. */
export interface WantedPage {
  page?: Id
  pagesize?: Id
  page_size?: Id
}

/** A page of a list whose size the app has to name: some services give all rows without it, others a few. */
export interface SizedPage extends WantedPage {
  page: Id
  pagesize: Id
}

/** The rows of a list that hold this text. */
export interface Search {
  keyword?: string
}
