import type { Params } from '../httpClient'
import type { Id } from '../reply'
import type { FormTemplate } from '../types/formField'
import type { FormRecordDetails, FormRecordList } from '../types/formRecord'
import { get, post } from './operation'

/** Form records of any title. */
export const forms = {
  delForm: get('/api/form/del'),
  getDelList: get('/api/form/del_list'),
  getCreatedFormInfo: get<Params, { info: FormTemplate }>('/api/form/get_form'),
  getFormDetails: get<Params, FormRecordDetails>('/api/form/get_info'),
  getAddLabel: get<Params, { history_val: string }[]>('/api/form/get_input_history'),
  getFormList: get<Params, FormRecordList>('/api/form/get_list'),
  get_select_list: get('/api/form/get_select_list'),
  shiftDelForm: get('/api/form/is_del'),
  saveForm: post<Params, { id: Id }>('/api/form/save'),
  save_del: get('/api/form/save_del'),
  yc_save: post('/api/form/yc_save'),
  setRecord: post('/api/form/yc_set'),
}
