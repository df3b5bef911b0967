/**
 * One operation of the service, described once for both sides: the app calls it by its name (`$api.taskList(…)`), and
 * the service handles it under the same name. What it takes and what it answers are known to the compiler alone; left
 * out, that is nothing.
 */
export interface Operation<Sent extends object = Nothing, Answer = undefined> {
  method: 'GET' | 'POST'
  path: Path
  /** What it starts from, when it replaces something stored or adds something new. */
  from?: 'nothing' | 'state' | 'value' | 'set'
  sendsToken?: true
  types?: { sent: Sent; answer: Answer }
}

/** Sent with an operation that takes nothing of its own. */
export type Nothing = object

type Path = `/api/${string}`

export const get = <Sent extends object = Nothing, Answer = undefined>(path: Path): Operation<Sent, Answer> => ({
  method: 'GET',
  path,
})

export const post = <Sent extends object = Nothing, Answer = undefined>(
  path: Path,
): Operation<Sent, Answer> => ({ method: 'POST', path })

/**
 * As `post`, for what adds something new by each call. When the answer to one got lost, the user's next try adds nothing
 * beside it, also with other words.
 */
export const create = <Sent extends object, Answer = undefined>(
  path: Path,
): Operation<Sent, Answer> => ({ method: 'POST', path, from: 'nothing' })

/** What operations answer that only add people: whoever wasn't there before. A corrected try takes back them alone. */
export interface LetIn {
  let_in: number[]
  /** Those among them who have joined the project department with it. */
  joined?: number[]
}

/** What the save of a form starts from: `updatetime` of the answer that it has loaded, undefined for something new. */
export interface FromState {
  updatetime: number | undefined
}

/** What the page has shown for a single value, undefined for something new. */
export interface FromValue {
  before: string | undefined
}

/** Whom or what the user has added to a set and taken out of it, each joined by commas. */
export interface ChangedSet {
  added: string
  removed: string
}

/** As `post`, for what replaces or deletes a record. The app says which state it has seen; an older one is refused. */
export const replace = <Sent extends object, Answer = undefined>(
  path: Path,
  method: 'GET' | 'POST' = 'POST',
): Operation<Sent & FromState, Answer> => ({ method, path, from: 'state' })

/** As `post`, for what replaces one value: a name, a level. The app says what it has shown. */
export const replaceValue = <Sent extends object, Answer = undefined>(
  path: Path,
): Operation<Sent & FromValue, Answer> => ({ method: 'POST', path, from: 'value' })

/** As `post`, for what replaces a set: people, groups. The app says what the user has changed in it. */
export const replaceSet = <Sent extends object, Answer = undefined>(
  path: Path,
): Operation<Sent & ChangedSet, Answer> => ({ method: 'POST', path, from: 'set' })

/** Marks an operation that has the session's token among its own parameters, too; the app adds it. */
export const withToken = <Sent extends object, Answer>(
  operation: Operation<Sent, Answer>,
): Operation<Sent, Answer> => ({ ...operation, sendsToken: true })
