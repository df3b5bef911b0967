export interface Message {
  code: number
  msg: string
}

/** What every operation answers. */
export interface ReplyBody<Data = unknown> extends Message {
  data: Data
}

/** An answer with a message of its own, or with a code beyond 1 and 0. */
export class Reply<Data = undefined> {
  constructor(readonly body: ReplyBody<Data>) {}
}

export function done(msg: string): Reply
export function done<Data>(msg: string, data: Data): Reply<Data>
export function done(msg: string, data?: unknown): Reply<unknown> {
  return answer(1, msg, data)
}

export function answer(code: number, msg: string): Reply
export function answer<Data>(code: number, msg: string, data: Data): Reply<Data>
export function answer(code: number, msg: string, data?: unknown): Reply<unknown> {
  return new Reply({ code, msg, data })
}

/** A file in place of an answer, for operations that are opened as a download. */
export class FileAnswer {
  constructor(
    readonly name: string,
    readonly type: string,
    readonly content: Buffer,
  ) {}
}

/** Ends an operation without effect. The app takes 401 and 403 for what they are only on a failed request. */
export class Refusal extends Error {
  constructor(
    readonly code: 0 | 401 | 403,
    msg: string,
    /** What the app does about it. */
    readonly data?: object,
  ) {
    super(msg)
  }

  get status(): number {
    return this.code || 200
  }
}

/** The caller can mend it: a missing field, a name that is taken. */
export function refuse(msg: string): never {
  throw new Refusal(0, msg)
}

/** The caller isn't allowed to. */
export function forbid(msg = '您暂无权限，请联系管理员'): never {
  throw new Refusal(403, msg)
}

/** Whether a check lets the caller pass. */
export function isAllowed(check: () => void): boolean {
  try {
    check()
    return true
  } catch (error) {
    if (error instanceof Refusal) return false
    throw error
  }
}

export function endSession(msg = '登录已失效，请重新登录'): never {
  throw new Refusal(401, msg)
}
