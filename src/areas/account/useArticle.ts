import { computed } from 'vue'
import { $api } from '@/service/api'
import { sameId, type Id } from '@/service/reply'
import { useAnswer } from '@/service/useAnswer'

/** One of the articles that the service keeps, read anew each time the page shows. Of several of a type one holds. */
export function useArticle(type: Id, which: 'first' | 'last' = 'last') {
  const base = useAnswer($api.getSysBaseInfo)
  const article = computed(() => {
    const ofType = base.answer.value?.sys_article?.filter((entry) => sameId(entry.type, type))
    return ofType?.at(which === 'first' ? 0 : -1)
  })
  return { base, article }
}
