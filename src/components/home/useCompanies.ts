import { shallowRef } from 'vue'
import { store } from '@/app/store'
import { $api } from '@/service/api'
import { succeeded } from '@/service/reply'
import type { CompanyEntry } from '@/service/types/session'

/** The user's companies: at once as they were at the sign-in, and as they are now after `load`. */
export function useCompanies() {
  const companies = shallowRef((store.vuex_info.company_list ?? []) as CompanyEntry[])

  async function load() {
    const reply = await $api.getHomeInfo({ token: store.vuex_token })
    if (succeeded(reply)) companies.value = reply.data.company_list
  }
  return { companies, load }
}
