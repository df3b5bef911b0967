/**
 * The local service.
 *
 * To add operations:
 * 1. Say what each takes and answers in `src/service/operations/<area>.ts`, for the app and the service alike:
 *
 *      getApplicationList: post<{ company_id: Id; project_id?: Id }, PagedList<MenuItem> & Rights>('/api/menu/list'),
 *
 *    Where the page's ＋ goes by the rights in the answer, name it in `src/service/permissionRefreshPaths.ts`, too.
 *
 * 2. Write `areas/<area>/<family>.ts`, which exports a `Family`: its own tables and its operations by name.
 *
 *      export const menuFamily: Family = {
 *        tables: `create table if not exists …`,
 *        operations: {
 *          getApplicationList: (call) => {
 *            const at = workspaceOf(call)                      // core/access.ts: who may come this far
 *            const rights = requireView(call, at, '施工合同')   // core/rights.ts: who may read
 *            const page = paged(call.db, call.params, { columns: …, from: …, values: [at.companyId], order: … })
 *            return { ...page, ...rights }
 *          },
 *          addApp: (call) => {
 *            requireRight(call, workspaceOf(call), '施工合同', 'add')
 *            // Refuses with this message, and what is longer than core/lengths.ts allows. Data comes by json() and list().
 *            const title = call.params.required('title', '请输入名称')
 *            const id = insert(call.db, 'applications', { title }) // core/insert.ts: with an id that no other record has
 *            tellDeed(call, { kind: '施工合同', id, place, name: title }, '新建了施工合同', userIds) // areas/messages/tell.ts
 *            return done('添加成功', { id })                    // core/reply.ts: also refuse() and forbid()
 *          },
 *        },
 *      }
 *
 *    An operation that takes a record by its id asks for the rights in the place where that lies, never in the one that the
 *    call names.
 *
 *    A function that reads parameters names them in its signature, `call: Call<'company_id' | 'keyword'>`, or the
 *    operation that it handles, `call: CallOf<'addApp'>`. Then it takes no call that can't have them.
 *
 *    An operation that replaces or deletes something stored begins with `replace`, `replaceValue` or `replaceSet` in place
 *    of `post`, and its handler has one line for it, so that nobody undoes what others have changed meanwhile:
 *    `core/changes.ts`. One that adds something by each call begins with `create`, so that a second try adds nothing beside
 *    it: `core/repeats.ts`.
 *
 * 3. Add it to the table in `areas/index.ts`, and its sample records, if any, to the one in `sample/index.ts`.
 *
 * `doors.test.ts` then calls them as strangers and as members without rights, `secondTries.test.ts` as somebody who has lost
 * his since, `replacing.test.ts` from an older state, and `oddValues.test.ts` with whatever a caller can make up. What takes
 * lists belongs in `testing/validCalls.ts`, too: `largeValues.test.ts` then sends as much of them as the limits allow.
 *
 * People, companies, project departments, their members and the rights on applications have their tables in
 * `core/schema.ts`.
 */
import compress from '@fastify/compress'
import cookie from '@fastify/cookie'
import formBody from '@fastify/formbody'
import helmet from '@fastify/helmet'
import rateLimit from '@fastify/rate-limit'
import websocket from '@fastify/websocket'
import fastify, { type FastifyInstance } from 'fastify'
import { mkdirSync } from 'node:fs'
import { join, resolve } from 'node:path'
import { parse } from 'node:querystring'
import { serveClient } from './client'
import { Attempts } from './core/attempts'
import { keepAudience } from './core/audience'
import { VerificationCodes } from './core/codes'
import { watchRights } from './core/changedRights'
import { changeTable } from './core/changes'
import { Database } from './core/database'
import type { Service } from './core/family'
import { idTable } from './core/ids'
import { keepOthersOff } from './core/onlyService'
import { addOperations, answerError, showRefusals } from './core/operations'
import { Presence } from './core/presence'
import { repeatTable } from './core/repeats'
import { coreTables } from './core/schema'
import { createTables } from './core/tables'
import { Refusal } from './core/reply'
import { families } from './areas'
import { setTemplates } from './areas/forms/templates'
import * as titles from './areas/titles'
import { headers } from './headers'
import { samples } from './sample'
import { readSettings, type Settings } from './settings'

/** What anybody may send; operations for those who have signed in take more. */
const LARGEST_BODY = 100 * 1024
const MOST_NAMES = 200
/** Takes a millisecond. */
const LONGEST_COMPRESSED_AT_ONCE = 64 * 1024
/** Of the presence socket, which anybody can open. */
const LONGEST_FRAME = 16 * 1024

interface Options extends Partial<Settings> {
  dataDir: string
  /** Where the lines for the person who runs the service go. */
  print?: Service['print']
  /** Without sample records when false. */
  sample?: boolean
}

export async function createApp({
  print: write = console.log,
  sample = true,
  ...settings
}: Options): Promise<FastifyInstance> {
  const dataDir = resolve(settings.dataDir)
  // What somebody has typed must not look like a line of the service's own.
  const print = (line: string) => write(line.replace(/[\p{Cc}\u2028\u2029]+/gu, ' '))
  mkdirSync(dataDir, { recursive: true })
  const letOthersIn = keepOthersOff(dataDir)
  const db = new Database(join(dataDir, 'service.db'))
  const service: Service = {
    db,
    families,
    settings: { ...readSettings({}), ...settings, dataDir },
    codes: new VerificationCodes(print),
    attempts: new Attempts(),
    presence: new Presence(),
    print,
  }

  keepAudience(service)
  setTemplates(titles)

  // A proxy on this machine says where a call comes from.
  const app = fastify({ bodyLimit: LARGEST_BODY, trustProxy: 'loopback' })
  app.addHook('onClose', () => {
    db.close()
    letOthersIn()
  })
  app.setErrorHandler(answerError)
  // The rest of an upload that was refused half way stands before the next call on the same connection.
  app.addHook('onSend', async ({ raw }, reply) => {
    if (raw.destroyed && !raw.readableEnded) reply.header('connection', 'close')
    else raw.unpipe().resume()
  })
  if (service.settings.showRefusals) showRefusals(app, print)
  // Usual answers at once: beside the other work, each would stay in memory for long.
  await app.register(compress, { syncThreshold: LONGEST_COMPRESSED_AT_ONCE })
  await app.register(cookie)
  await app.register(rateLimit, {
    global: false,
    errorResponseBuilder: () => new Refusal(0, '操作过于频繁，请稍后再试'),
  })
  await app.register(helmet, headers)
  // Calls come as forms, with lists in them as text: nothing needs very many names.
  app.removeAllContentTypeParsers()
  await app.register(formBody, { parser: (text) => parse(text, '&', '=', { maxKeys: MOST_NAMES }) })
  await app.register(websocket, { options: { maxPayload: LONGEST_FRAME } })

  createTables(
    db,
    idTable + coreTables + changeTable + repeatTable + families.map(({ tables }) => tables ?? '').join('\n'),
  )
  for (const family of families) {
    family.upgrade?.(db, print)
    addOperations(app, service, family)
    await family.routes?.(app, service)
  }
  if (sample && !db.get('select 1 from users')) {
    // Whole or not at all, also when the first start is broken off. Nobody else uses the connection yet.
    db.exec('begin immediate')
    for (const fill of samples) await fill(service)
    db.exec('commit')
  }

  watchRights(db)

  app.all('/api/*', () => ({ code: 0, msg: '服务暂不支持此操作' }))
  await serveClient(app, resolve(import.meta.dirname, '../dist'))
  return app
}
