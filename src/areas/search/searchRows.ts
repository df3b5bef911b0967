import { filePicture } from '@/components/files/filePicture'
import type { Id } from '@/service/reply'
import type { DriveHit, SearchResult } from '@/service/types/search'

/** One thing found, as the list shows it. */
export interface SearchRow {
  kind: 'notice' | 'contact' | 'record' | 'file'
  id: Id
  /** The text that was found. */
  content: string
  company: string
  /** The project department, or what stands in its place. */
  place: string
  img: string
  project_id?: Id
  form_title?: string
  file?: Pick<DriveHit, 'name' | 'catalog' | 'file_type'>
}

/** The rows of an answer, kind by kind; a list that it lacks gives none. */
export function searchRows(result: SearchResult): SearchRow[] {
  const records = [...(result.form_list_1?.data ?? []), ...(result.form_list_2?.data ?? [])]
  return [
    ...(result.getProjectMessageList?.data ?? []).map((hit) => ({
      ...placeOf(hit),
      kind: 'notice' as const,
      content: hit.title,
      img: '/static/image/tz.png',
      project_id: hit.project_id,
    })),
    ...(result.lxr_list?.data ?? []).map((hit) => ({
      ...placeOf(hit),
      kind: 'contact' as const,
      content: hit.username,
      place: '通讯录',
      img: hit.avatar,
    })),
    ...(result.dish_list?.data ?? []).map((hit) => ({
      ...placeOf(hit),
      kind: 'file' as const,
      content: hit.name,
      img: hit.file_type === 'img' ? hit.catalog : filePicture(hit.file_type),
      file: hit,
    })),
    ...records.map((hit) => ({
      ...placeOf(hit),
      kind: 'record' as const,
      content: hit.search_all_data,
      img: hit.img,
      form_title: hit.form_title,
    })),
  ]
}

const placeOf = (hit: { id: Id; company_name: string; project_name: string }) => ({
  id: hit.id,
  company: hit.company_name,
  place: hit.project_name,
})

/** The number of pages of the longest list. */
export function searchPages(result: SearchResult): number {
  return Math.max(1, ...Object.values(result).map((list) => Number(list?.last_page ?? 1)))
}

/** Cuts a text at every occurrence of a word, in small letters or capitals; the odd pieces are the word. */
export function cutAt(text: string, word: string): string[] {
  if (!word) return [text]
  const sought = word.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
  return text.split(new RegExp(`(${sought})`, 'i'))
}
