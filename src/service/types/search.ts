import type { Id, PagedList } from '../reply'

interface Hit {
  id: Id
  company_name: string
  project_name: string
}

export interface NoticeHit extends Hit {
  title: string
  project_id: Id
}

/** `id` is the member's on the side searched. */
export interface ContactHit extends Hit {
  username: string
  avatar: string
  mobile: string
}

export interface RecordHit extends Hit {
  /** The text that was found. */
  search_all_data: string
  img: string
  form_title: string
}

export interface DriveHit extends Hit {
  name: string
  catalog: string
  file_type: string
  company_id: Id
  project_id: Id
}

/** What a search through everything finds; a search of one kind answers that list only. */
export interface SearchResult {
  getProjectMessageList?: PagedList<NoticeHit>
  lxr_list?: PagedList<ContactHit>
  form_list_1?: PagedList<RecordHit>
  form_list_2?: PagedList<RecordHit>
  dish_list?: PagedList<DriveHit>
}
