import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify'
import { operations, type OperationName } from '../../src/service/operations'
import type { Call, Family, Handlers, OpenCall, Service, User } from './family'
import { Params } from './params'
import { eachOnce } from './repeats'
import { done, endSession, Refusal, Reply, type ReplyBody } from './reply'
import { findSession } from './session'

/** Makes the operations of a family reachable under their methods and paths. */
export function addOperations(app: FastifyInstance, service: Service, family: Family): void {
  function add<Caller>(
    handlers: Handlers<Caller>,
    callOf: (service: Service, request: FastifyRequest) => Caller,
  ): void {
    for (const [name, handle] of Object.entries(handlers)) {
      const { method, path } = operations[name as OperationName]
      app.route({
        method,
        url: path,
        handler: async (request): Promise<ReplyBody> => {
          const result = await service.db.transaction(() => handle(callOf(service, request)))
          return (result instanceof Reply ? result : done('操作成功', result)).body
        },
      })
    }
  }
  add((family.openOperations ?? {}) as Handlers<OpenCall>, openCall)
  add(eachOnce((family.operations ?? {}) as Handlers<Call>), signedInCall)
}

function openCall(service: Service, request: FastifyRequest): OpenCall {
  return { service, db: service.db, params: new Params(request.query, request.body) }
}

function signedInCall(service: Service, request: FastifyRequest): Call {
  const session = findSession(service.db, tokenOf(request)) ?? endSession()
  const user = service.db.get<User>(
    `select id, username, coalesce(mobile, '') as mobile from users where id = ?`,
    session.user_id,
  )
  return { ...openCall(service, request), session, user: user ?? endSession() }
}

/** Calls carry the token in the query, uploads in a header. */
export function tokenOf(request: FastifyRequest): string {
  const { token } = request.query as Record<string, unknown>
  return String(token || request.headers.token || '')
}

export function answerError(error: unknown, request: FastifyRequest, reply: FastifyReply): ReplyBody {
  if (error instanceof Refusal) {
    reply.code(error.status)
    return { code: error.code, msg: error.message }
  }
  const status = (error as { statusCode?: number }).statusCode ?? 500
  reply.code(status)
  if (status < 500) return { code: 0, msg: '请求有误' }
  console.error(request.method, request.routeOptions.url, error)
  return { code: 500, msg: '服务出错了，请稍后再试' }
}
