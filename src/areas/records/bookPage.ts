import { h, type Component } from 'vue'
import type { PageInFile } from '@/app/navigation/pageTable'
import { applications, type ApplicationName, type RouteOf } from '@/service/applications'
import * as titles from '../titles'
import RecordDetail from './detail/RecordDetail.vue'
import RecordList from './list/RecordList.vue'
import type { RecordBook } from './recordBook'

/** The applications whose list, or whose page for a record, has no file of its own. */
type Drawn<Key extends 'page' | 'record'> = {
  [Title in ApplicationName]: [Exclude<RouteOf<Title, Key>, PageInFile>] extends [never] ? never : Title
}[ApplicationName]

const lists: Record<Drawn<'page'>, RecordBook> = titles
const details: Record<Drawn<'record'>, Omit<RecordBook, 'card'>> = titles

/** The list of a record book, or the page of its records, as the book itself describes them. */
export function bookPage(route: string): Component | undefined {
  const list = applications.find(({ page }) => page === route)
  if (list) return () => h(RecordList, { book: lists[list.title as Drawn<'page'>] })
  const one = applications.find(({ record }) => record === route)
  return one && (() => h(RecordDetail, { book: details[one.title as Drawn<'record'>] }))
}
