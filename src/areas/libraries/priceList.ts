import { currentCompanyId } from '@/app/session/workspace'
import { $api } from '@/service/api'
import type { Id } from '@/service/reply'

/** All prices of a material, the newest first. */
export const pricesOf = (material: Id, pagesize = 1000) =>
  $api.getFormList({
    title: '物料单价',
    form_id: '7',
    distinct_val: material,
    company_id: currentCompanyId(),
    pagesize,
    order_key: 'updatetime',
    order_val: 'desc',
    noCheckPermission: true,
  })
