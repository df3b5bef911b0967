import type { Id, PagedList } from '../reply'
import type { FormTemplate } from '../types/formField'
import type { ColumnsChange, DeletedRecord, FormRecordDetails, FormRecordList, RecordColumns, RecordQuery, SavedRecord } from '../types/formRecord'
import type { InProject, InWorkspace, SizedPage } from '../types/place'
import type { LinkableGroup } from '../types/task'
import { get, replace } from './operation'

/** Form records of any title. */
export const forms = {
  delForm: replace<{ id: Id; uses?: number }>('/api/form/del', 'GET'),
  getDelList: get<InWorkspace & SizedPage & { keywords?: string }, PagedList<DeletedRecord>>('/api/form/del_list'),
  getCreatedFormInfo: get<Partial<InWorkspace> & { title: string }, { info: FormTemplate }>('/api/form/get_form'),
  getFormDetails: get<Partial<InWorkspace> & { id: Id }, FormRecordDetails>('/api/form/get_info'),
  getAddLabel: get<InWorkspace & { form_id: Id; history_key: string }, { history_val: string }[]>('/api/form/get_input_history'),
  getFormList: get<RecordQuery, FormRecordList>('/api/form/get_list'),
  get_select_list: get<InProject & SizedPage & { menu_id: Id; target_id?: Id }, PagedList<LinkableGroup>>('/api/form/get_select_list'),
  shiftDelForm: replace<{ id: Id; menu_id?: Id }>('/api/form/is_del', 'GET'),
  saveForm: replace<SavedRecord, { id: Id }>('/api/form/save'),
  save_del: get<{ id: Id }>('/api/form/save_del'),
  yc_save: replace<ColumnsChange & { id: Id; save_data: string }>('/api/form/yc_save'),
  setRecord: replace<ColumnsChange & { form_data_id: Id; field: keyof RecordColumns; value: Id }>('/api/form/yc_set'),
}
