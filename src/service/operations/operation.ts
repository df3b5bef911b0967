/**
 * One operation of the service, described once for both sides: the app calls it by its name (`$api.taskList(…)`), and
 * the service handles it under the same name. What it takes and what it answers are known to the compiler alone; left
 * out, that is nothing.
 */
export interface Operation<Sent extends object = Nothing, Answer = undefined> {
  method: 'GET' | 'POST'
  path: Path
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
