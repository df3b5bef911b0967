/** Successful answers of these paths bring the caller's current rights. */
export const permissionRefreshPaths: readonly string[] = [
  '/api/form/get_list',
  '/api/form/get_info',
  '/api/machinery/tz_list',
  '/api/use_work/tz_list',
  '/api/project/getLogList',
  '/api/form/kc_list',
  '/api/form/borrowlist',
  '/api/inquiry_comparison/get_list',
  '/api/form/sr_list',
  '/api/snapshot/list',
  '/api/project/getLogDetail',
  '/api/use_work/tz_info',
  '/api/machinery/tz_info',
  '/api/purchase_order/get_list',
  '/api/inquiry_comparison/get_info',
]
