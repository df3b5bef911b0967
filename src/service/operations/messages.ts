import type { Id, PagedList } from '../reply'
import type { ApplicationSettings, NoticeSettings } from '../types/application'
import type { NoticeRecord } from '../types/notice'
import type { InProject, InWorkspace, WantedPage } from '../types/place'
import { post } from './operation'

/** One of the pages sends the settings as a list of one. */
type NoticeChange = InWorkspace & { menu_id: Id; type: Id; content: NoticeSettings | [NoticeSettings] }

/** Messages, notices and follows. */
export const messages = {
  allMessageRead: post('/api/message/allMessageRead'),
  createProjectMessage: post('/api/message/createProjectMessage'),
  attention: post<InWorkspace & { elevancy_id: Id; type: Id; target_url?: string }>('/api/message/focus_add'),
  focus_edit: post('/api/message/focus_edit'),
  focus_list: post('/api/message/focus_list'),
  getTypeList: post('/api/message/getApplicationList'),
  getApplicationMessage: post('/api/message/getApplicationMessage'),
  getFocusNum: post('/api/message/getFocusNum'),
  getMessageList: post('/api/message/getMessageList'),
  getMessageTypeTwo: post('/api/message/getMessageTypeTwo'),
  getMsgManageList: post('/api/message/getMsgManageList'),
  getProjectMessageDetail: post('/api/message/getProjectMessageDetail'),
  getProjectMessageList: post<InProject & WantedPage, PagedList<NoticeRecord>>('/api/message/getProjectMessageList'),
  getSystemMessage: post('/api/message/getSystemMessage'),
  setMenuDisturb: post('/api/message/menu_list'),
  getApplicationNoticeInfo: post<InWorkspace & { menu_id: Id }, ApplicationSettings>('/api/message/message_set_info'),
  getDisturb: post('/api/message/msg_menu_conf_info'),
  msgMessageDetail: post('/api/message/msgMessageDetail'),
  save_is_read: post('/api/message/save_is_read'),
  typeMessageRead: post('/api/message/typeMessageRead'),
  setApplicationNotice: post<NoticeChange>('/api/message/update_msg_menu'),
  setDisturb: post('/api/message/update_msg_menu_conf'),
}
