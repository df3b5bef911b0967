import type { Id, PagedList } from '../reply'
import type { ApprovalListType } from './approvalApplication'
import type { ApprovalStatus } from './approvalFlow'
import type { InCompany } from './place'

/** 1 the company, 2 one of its project departments. */
export type SourceType = 1 | 2

/** Where messages come from, as lists ask for them. */
export interface OfSource extends InCompany {
  source: Id
  /** The id of the company or of the project department. */
  source_id: Id
}

/** A source that has sent the user messages, with the newest of them. */
export interface MessageSource {
  base_info: { id: Id; logo: string; name: string }
  source: SourceType
  source_id: Id
  type_cn: string
  name: string
  createtime_cn: string
  unread_num: number
  /** 1 when its messages come without a number. */
  is_open: 0 | 1
}

/** The messages of one kind from one source, with the newest of them. */
export interface MessageGroup {
  type: Id
  name: string
  title: string
  createtime: string
  logo: string
  unread_num: number
  source: SourceType
  source_id: Id
}

export interface MessageGroupList extends PagedList<MessageGroup> {
  base_info: { id: Id; name: string }
  /** The newest message of these kinds; 0 without any. */
  last_id: number
}

/** A kind of messages; its text is how many are unread. */
export interface MessageKind {
  id: Id
  name: string
  text: Id
}

/** The kinds that have come from the company, or from the project department that is asked about. */
export interface MessageKinds {
  com_list: MessageKind[]
  com_count: number
  pro_list: MessageKind[]
  pro_count: number
  /** The newest message of all kinds; 0 without any. */
  last_id: number
}

export interface MessageRecord {
  id: Id
  /** 94 a notice, 95 an announcement, 120 a task; the others stand for an application. */
  type: Id
  /** The kind of the record that it is about: with 详情 after it, it names the record's page. */
  type_name: string
  /** That record. */
  unique: Id
  name: string
  title: string
  content?: string[]
  logo: string
  createtime_str: string
  is_read: 0 | 1
  /** Who has published a notice. */
  username?: string
  source: SourceType
  source_id: Id
  /** On messages about an approval. */
  examine_id?: Id
  status?: ApprovalStatus
  examine_type?: ApprovalListType
}

/** Articles that the makers of the app have sent together. */
export interface TeamNewsGroup {
  id: Id
  send_time: string
  list: TeamArticle[]
}

export interface TeamArticle {
  id: Id
  msg_id: Id
  title: string
  /** In HTML. */
  content: string
  /** The address of a cover, or empty. */
  image: string
  is_read: 0 | 1
}

/** A record that the user follows. */
export interface FollowRecord {
  /** Of the entry, not of the record. */
  id: Id
  /** 0 task, 1 form record, 2 notice, 3 album, 4 work log, 5 reminder, 6 report */
  type: number
  elevancy_id: Id
  project_id: Id
  /** What the record is called; of a form record what its book is called. */
  title: string
  /** What a form record is called. */
  form_title: string
  createtime: string
  img: string
  /** Of a notice: 1 通知, 2 公告. */
  msg_type: Id
  is_top: 0 | 1
}
