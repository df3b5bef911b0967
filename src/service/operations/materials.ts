import type { Id, PagedList } from '../reply'
import type { SavedNode } from '../types/approvalRule'
import type { Inquiry, InquiryList, Quote, SavedInquiry, SavedQuote } from '../types/inquiry'
import type { InProject, InWorkspace, Search, WantedPage } from '../types/place'
import type { OrderItem, OrderList, OrderQuery, OrderStatus, PurchaseOrder, SavedOrder, SavedPurchase } from '../types/purchaseOrder'
import type { PurchaseRule, PurchaseRuleSettings } from '../types/purchaseRule'
import type { LoanList, ReturnedItem, StockDetails, StockList } from '../types/stock'
import { get, post, replace } from './operation'

/** Stock, purchase orders and inquiries. */
export const materials = {
  add_kc_log: replace<ReturnedItem>('/api/form/add_kc_log'),
  getInputPurchase: replace<InProject & { form_data_id: Id; data: string; check_status: Id; check_status2: Id }>('/api/form/add_purchase_info'),
  borrowlist: get<InProject & { check_status: Id; pagesize: number; keyword: string }, LoanList>('/api/form/borrowlist'),
  kc_info: get<{ id: Id; sort: 'asc' | 'desc' }, StockDetails>('/api/form/get_kc_info'),
  getPurchase: post<{ form_data_id: Id }, string>('/api/form/get_purchase_info'),
  kc_list: get<InProject & { keyword?: string; is_app?: 1 }, StockList>('/api/form/kc_list'),
  save_kc: post('/api/form/save_kc'),
  purchaseAddcheck: post<InProject & { id: Id }>('/api/purchase_order/add_check'),
  purchaseCheck: post<InProject & { user_check_id: Id; status: 1 | 2 }>('/api/purchase_order/check'),
  purchaseDelCheck: post<InProject & { id: Id }>('/api/purchase_order/del_check'),
  getPurchaseFormInfo: get<{ id: Id }, PurchaseOrder>('/api/purchase_order/get_info'),
  purchaseFormDetails: get<{ id: Id }, PurchaseOrder>('/api/purchase_order/get_info'),
  getPurchaseOrderInfo: get<{ id: Id }, OrderItem & { updatetime: number }>('/api/purchase_order/get_item'),
  getPurchaseFormList: get<OrderQuery, OrderList>('/api/purchase_order/get_list'),
  getPurchaseRuleNode: replace<InWorkspace & { template_rule_id: Id; rule_node_arr: SavedNode[] }>('/api/purchase_order/rule_node'),
  getPurchaseRuleOperation: replace<InWorkspace & { operate_arr: PurchaseRuleSettings }>('/api/purchase_order/rule_operation'),
  savePurchaseForm: replace<SavedOrder, { id: Id }>('/api/purchase_order/save'),
  savePurchaseOrderItem: replace<SavedPurchase>('/api/purchase_order/save_item'),
  savePurchaseSort: post('/api/purchase_order/save_sort'),
  savePurchaseStatus: replace<{ id: Id; status: OrderStatus }>('/api/purchase_order/save_status'),
  savePurchaseSortTop: post<{ id: Id; top_time: 0 | 1 }>('/api/purchase_order/save_top'),
  getPurchaseTemplateRuleInfo: post<InWorkspace, PurchaseRule & { updatetime: number; settings_updatetime: number }>('/api/purchase_order/template_rule_info'),
  saveRecodsLog: replace<SavedQuote, { id: Id }>('/api/inquiry_comparison/add_log'),
  delCompare: replace<{ id: Id; type: 1 }>('/api/inquiry_comparison/del'),
  delRecodsLog: replace<{ id: Id }>('/api/inquiry_comparison/del_log'),
  getCompareInfo: get<{ id: Id } & Partial<InProject>, Inquiry>('/api/inquiry_comparison/get_info'),
  getCompareList: get<InProject & Search & WantedPage & { type?: Id }, InquiryList>('/api/inquiry_comparison/get_list'),
  getRecodsInfo: get<{ id: Id }, Quote>('/api/inquiry_comparison/log_info'),
  getRecodsList: get<{ object_id: Id; pageSize: number }, PagedList<Quote>>('/api/inquiry_comparison/log_list'),
  saveCompareData: replace<SavedInquiry, { id: Id }>('/api/inquiry_comparison/save'),
  saveIsRecommend: post<{ id: Id; is_recommend: 0 | 1 }>('/api/inquiry_comparison/save_is_recommend'),
}
