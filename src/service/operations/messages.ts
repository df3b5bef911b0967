/*
 * Describes the requests for messages, project notices, followed items and notification settings,
 * all sent as POST. Only `createProjectMessage` is built with `replace`, so it alone must carry
 * the `updatetime` it started from; the others are plain `post` and state nothing about what the
 * page had loaded. Reading is marked at three widths: one record by `record_id`, one `type` of a
 * source, or everything under a `cate`, and the two wider ones share `UpTo`. `Quiet` is shared by
 * the question and the change of a source's silence, so both have to send `is_open`.
 */
import type { Id, PagedList } from '../reply'
import type { ApplicationSettings, MenuNotices, NoticeSettings } from '../types/application'
import type { FollowRecord, MessageGroupList, MessageKinds, MessageRecord, MessageSource, OfSource, TeamArticle, TeamNewsGroup } from '../types/message'
import type { NoticeDetail, NoticeRecord, SavedNotice } from '../types/notice'
import type { InCompany, InProject, InWorkspace, Search, SizedPage } from '../types/place'
import { post, replace } from './operation'

/** One of the pages sends the settings as a list of one. */
type NoticeChange = InProject & { menu_id: Id; type: Id; content: NoticeSettings | [NoticeSettings] }

/** Whether a source is to be quiet: 1 for the company, 2 with a project department. */
type Quiet = InWorkspace & { type: Id; is_open: 0 | 1 }

/** The newest message that the page has shown; without it, all that there are by then. */
interface UpTo {
  /**
   * Keeps a message that arrives after the page was loaded from being marked as read unseen. If
   * the page shows messages up to 40 and 41 comes in meanwhile, sending 40 leaves 41 unread.
   * `allMessageRead` and `typeMessageRead` both take it.
   */
  last_id?: Id
}

/** Messages, notices and follows. */
export const messages = {
  allMessageRead: post<InWorkspace & UpTo & { cate: 1 | 2 }>('/api/message/allMessageRead'),
  createProjectMessage: replace<InProject & SavedNotice, { id: Id }>('/api/message/createProjectMessage'),
  attention: post<InWorkspace & { elevancy_id: Id; type: Id; target_url?: string }>('/api/message/focus_add'),
  focus_edit: post<InCompany & { id: Id; edit_type: 'top' | 'del'; is_top?: 0 | 1 }>('/api/message/focus_edit'),
  focus_list: post<InWorkspace & Search & SizedPage, PagedList<FollowRecord>>('/api/message/focus_list'),
  getTypeList: post<InWorkspace & OfSource & Search & SizedPage & { type: Id }, PagedList<MessageRecord>>('/api/message/getApplicationList'),
  getApplicationMessage: post<OfSource & SizedPage & { sign: Id }, MessageGroupList>('/api/message/getApplicationMessage'),
  getFocusNum: post('/api/message/getFocusNum'),
  getMessageList: post<InCompany & SizedPage, PagedList<MessageSource>>('/api/message/getMessageList'),
  getMessageTypeTwo: post<InWorkspace, MessageKinds>('/api/message/getMessageTypeTwo'),
  getMsgManageList: post<InWorkspace & SizedPage, PagedList<TeamNewsGroup>>('/api/message/getMsgManageList'),
  getProjectMessageDetail: post<InProject & { id: Id }, NoticeDetail>('/api/message/getProjectMessageDetail'),
  getProjectMessageList: post<InProject & Search & SizedPage, PagedList<NoticeRecord>>('/api/message/getProjectMessageList'),
  getSystemMessage: post<OfSource & SizedPage & { project_id?: Id }, PagedList<MessageRecord>>('/api/message/getSystemMessage'),
  setMenuDisturb: post<InWorkspace & { type: Id }, MenuNotices[]>('/api/message/menu_list'),
  getApplicationNoticeInfo: post<InWorkspace & { menu_id: Id }, ApplicationSettings>('/api/message/message_set_info'),
  getDisturb: post<Quiet, { is_open: 0 | 1 }>('/api/message/msg_menu_conf_info'),
  msgMessageDetail: post<{ type: 1; msg_id: Id; record_id: Id; article_id: Id }, { list: TeamArticle[] }>('/api/message/msgMessageDetail'),
  save_is_read: post<{ record_id: Id }>('/api/message/save_is_read'),
  typeMessageRead: post<OfSource & UpTo & { type: Id }>('/api/message/typeMessageRead'),
  setApplicationNotice: post<NoticeChange>('/api/message/update_msg_menu'),
  setDisturb: post<Quiet>('/api/message/update_msg_menu_conf'),
}
