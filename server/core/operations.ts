import type { FastifyInstance, FastifyReply, FastifyRequest, RouteShorthandOptions } from 'fastify'
import { randomBytes } from 'node:crypto'
import { operations, type OperationName } from '../../src/service/operations'
import type { Call, Caller, Family, Handlers, OpenCall, Service, User } from './family'
import { tellingRights } from './changedRights'
import { Params } from './params'
import { printFault } from './printFault'
import { eachOnce } from './repeats'
import { done, endSession, FileAnswer, Refusal, Reply, type Message, type ReplyBody } from './reply'
import { endReason, findSession, noteActivity, type Session } from './session'

declare module 'fastify' {
  interface FastifyContextConfig {
    operation?: string
  }
}

/** A record's fields in the longest form that they can take on their way. */
const LARGEST_BODY = 10 * 1024 * 1024
/** From one address to one operation within a minute: a whole building site can share an address. */
const MOST_OPEN_CALLS = 300
const A_YEAR = 365 * 24 * 60 * 60

type CallOf<Caller> = (service: Service, request: FastifyRequest, reply: FastifyReply) => Caller

/** Makes the operations of a family reachable under their methods and paths. */
export function addOperations(app: FastifyInstance, service: Service, family: Family): void {
  function add<Caller>(
    handlers: Handlers<Caller>,
    callOf: CallOf<Caller>,
    options: RouteShorthandOptions,
  ): void {
    for (const [name, handle] of Object.entries(handlers)) {
      const { method, path } = operations[name as OperationName]
      app.route({
        method,
        url: path,
        ...options,
        handler: async (request, reply): Promise<ReplyBody | Buffer> => {
          const result = await service.db.transaction(() => handle(callOf(service, request, reply)))
          if (result instanceof FileAnswer) {
            const name = encodeURIComponent(result.name)
            reply.type(result.type).header('content-disposition', `attachment; filename*=UTF-8''${name}`)
            return result.content
          }
          return (result instanceof Reply ? result : done('操作成功', result)).body
        },
        config: { ...options.config, operation: name },
      })
    }
  }
  add((family.openOperations ?? {}) as Handlers<OpenCall<string>>, openCall, {
    config: { rateLimit: { max: MOST_OPEN_CALLS, timeWindow: '1 minute' } },
  })
  add(tellingRights(eachOnce((family.operations ?? {}) as Handlers<Call<string>>)), signedInCall, {
    bodyLimit: LARGEST_BODY,
    // Before the body is read: a large one is for those alone who have signed in.
    onRequest: async (request) => noteActivity(service.db, sessionOf(service, request)),
  })
}

const openCall: CallOf<OpenCall<string>> = (service, request, reply) => ({
  service,
  db: service.db,
  params: new Params(request.query, request.body),
  caller: callerOf(request, reply),
})

const signedInCall: CallOf<Call<string>> = (service, request, reply) => {
  const session = sessionOf(service, request)
  const user = service.db.get<User>(
    `select id, username, coalesce(mobile, '') as mobile from users where id = ?`,
    session.user_id,
  )
  return { ...openCall(service, request, reply), session, user: user ?? endSession() }
}

function sessionOf({ db }: Service, request: FastifyRequest): Session {
  const token = tokenOf(request)
  return findSession(db, token) ?? endSession(endReason(db, token))
}

function callerOf(request: FastifyRequest, reply: FastifyReply): Caller {
  let { device } = request.cookies
  if (!device) {
    device = randomBytes(24).toString('base64url')
    reply.setCookie('device', device, { path: '/api', maxAge: A_YEAR, httpOnly: true, sameSite: 'strict' })
  }
  return { address: request.ip, device }
}

/** Prints what is refused and why, which pages show in many ways or not at all. */
export function showRefusals(app: FastifyInstance, print: Service['print']): void {
  app.addHook('preSerialization', async ({ routeOptions, url }, _reply, payload) => {
    const { code, msg } = payload as Partial<Message>
    // An operation that has no handler yet is known by its path alone; the query holds the token.
    const called = routeOptions.config.operation ?? url.split('?')[0]
    if (code !== undefined && code !== 1) print(`已拒绝 ${called} ${code} ${msg}`)
    return payload
  })
}

/** Calls carry the token in the query, uploads in a header. */
export function tokenOf(request: FastifyRequest): string {
  const { token } = request.query as Record<string, unknown>
  return String(token || request.headers.token || '')
}

export function answerError(error: unknown, request: FastifyRequest, reply: FastifyReply): Message {
  if (error instanceof Refusal) {
    reply.code(error.status)
    return { code: error.code, msg: error.message, ...(error.data && { data: error.data }) }
  }
  const status = (error as { statusCode?: number }).statusCode ?? 500
  reply.code(status)
  if (status < 500) return { code: 0, msg: '请求有误' }
  printFault(error, request)
  return { code: 500, msg: '服务出错了，请稍后再试' }
}
