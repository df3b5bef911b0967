import type { FormField } from '../../../src/service/types/formField'
import { readJson } from '../../core/params'
import { refuse } from '../../core/reply'
import { isField, isRow, type Row } from './fieldShape'

export type { Row }

/**
 * Reads the fields of a record. The record form writes "&" as "%26" and "+" as "%2B" in them, other pages write them
 * as they are; a text that still holds one of the two hasn't been changed.
 */
export function readFields(sent: string): FormField[] {
  const text = /[&+]/.test(sent) ? sent : sent.replaceAll('%26', '&').replaceAll('%2B', '+')
  const fields = readJson(text)
  return Array.isArray(fields) && fields.every(isField) ? fields : refuse('表单内容有误')
}

export const fieldOf = (fields: FormField[], title: string): FormField | undefined =>
  fields.find((field) => field.title === title)

/** The text in a field; empty when there is no such field or it holds a list. */
export function valueOf(fields: FormField[], title: string): string {
  const value: unknown = fieldOf(fields, title)?.value
  return typeof value === 'string' || typeof value === 'number' ? String(value).trim() : ''
}

/** The rows of a group that repeats. */
export function rowsOf(fields: FormField[], title: string): Row[] {
  const value: unknown = fieldOf(fields, title)?.value
  return Array.isArray(value) ? value.filter(isRow) : []
}

/** The fields with those inside groups and folds. */
export function allFields(fields: FormField[]): FormField[] {
  return fields.flatMap((field) =>
    (field.type === '分组' || field.type === '折叠') && Array.isArray(field.arr)
      ? [field, ...allFields(field.arr)]
      : [field],
  )
}

/** Beyond that a record isn't found: taking in more would keep everybody else waiting. */
const LONGEST_SEARCH_TEXT = 40_000

/** Everything in the record that people may search for, as they wrote it. */
export const writtenText = (fields: FormField[]): string =>
  [...new Set(allFields(fields).flatMap(wordsOf))].join('\n').slice(0, LONGEST_SEARCH_TEXT)

export const searchText = (fields: FormField[]): string => writtenText(fields).toLowerCase()

function wordsOf(field: FormField): string[] {
  if (field.type === '动态下拉框') {
    return [...(field.arr ?? []), ...(field.arr ?? []).flatMap((entry) => entry.children ?? [])]
      .filter((entry) => String(entry.id) === field.value || String(entry.id) === field.value1)
      .map((entry) => entry.title)
  }
  if (field.type === '添加数据源') return []
  const isList = field.type === '备注' || field.type === '组别' || field.type === '分组'
  return [...texts(field.value), ...texts(isList ? field.option : [])]
}

/** The texts in a value, whatever its form; of files only their names. */
function texts(value: unknown): string[] {
  if (typeof value === 'string' || typeof value === 'number') return value === '' ? [] : [String(value)]
  if (Array.isArray(value)) return value.flatMap(texts)
  if (typeof value !== 'object' || value === null) return []
  if ('catalog' in value) return texts((value as { name?: unknown }).name)
  return Object.values(value).flatMap(texts)
}
