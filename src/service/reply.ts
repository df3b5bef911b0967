/** Every answer of the service. */
export interface ApiReply<Data = unknown> {
  code: number | string
  msg?: string
  data: Data
}

/** What a page receives: the answer, or false when the service couldn't be reached. */
export type Reply<Data = unknown> = ApiReply<Data> | false

/** A list that comes whole. */
export interface WholeList<Row> {
  data: Row[]
}

/** One page of a long list. */
export interface PagedList<Row> extends WholeList<Row> {
  current_page: number
  last_page: number
  total: number
}

/** A number and its text form stand for the same id. */
export type Id = number | string

export const sameId = (one: unknown, other: unknown) => String(one ?? '') === String(other ?? '')

export function succeeded<Answer extends Reply>(reply: Answer): reply is Exclude<Answer, false> {
  return reply !== false && Number(reply.code) === 1
}

/** The user may not see this, or no longer. */
export const isForbidden = (reply: Reply): boolean => reply !== false && Number(reply.code) === 403

/** What the service says to the user; nothing when it wasn't reached, which the user has been told already. */
export const messageOf = (reply: Reply): string | undefined => (reply ? reply.msg : undefined)

/** Why a save was refused that started from an older state than the present one. */
export interface NewerState {
  is_outdated: 1
  /** What a single value says by now. */
  present?: string
  /** What was answered to an earlier try of this save, which stands and can't be corrected. */
  first?: unknown
}

export function newerState(reply: Reply): NewerState | undefined {
  const data = reply && Number(reply.code) === 0 ? (reply.data as Partial<NewerState> | undefined) : undefined
  return data?.is_outdated ? (data as NewerState) : undefined
}
