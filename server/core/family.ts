import type { FastifyInstance } from 'fastify'
import type { accountOperations } from '../../src/service/operations/accountOperations'
import type { approvalOperations } from '../../src/service/operations/approvalOperations'
import type { formOperations } from '../../src/service/operations/formOperations'
import type { projectOperations } from '../../src/service/operations/projectOperations'
import type { Attempts } from './attempts'
import type { VerificationCodes } from './codes'
import type { Database } from './database'
import type { Params } from './params'
import type { Presence } from './presence'
import type { Session } from './session'
import type { Settings } from '../settings'

/** What lives as long as the service runs. */
export interface Service {
  db: Database
  settings: Settings
  codes: VerificationCodes
  attempts: Attempts
  presence: Presence
  /** A line for the person who runs the service. */
  print(line: string): void
}

/** A call by anybody. */
export interface OpenCall {
  service: Service
  db: Database
  params: Params
}

export interface User {
  id: number
  username: string
  mobile: string
}

/** A call by somebody who has signed in. */
export interface Call extends OpenCall {
  user: User
  session: Session
}

type AppOperations = typeof accountOperations &
  typeof approvalOperations &
  typeof formOperations &
  typeof projectOperations

/** An operation that the app calls, such as "POST /api/menu/list"; a misspelt one doesn't compile. */
export type Operation = AppOperations[keyof AppOperations]

/**
 * Returns the data of the answer, or a Reply made by done() or answer().
 * It runs in one transaction, so a refusal or an error leaves nothing behind. Only an async handler has no such
 * protection: it does its waiting first, then writes in db.transaction().
 */
export type Handler<Caller> = (call: Caller) => unknown

/** The operations under one family of paths, with the tables that only they own. */
export interface Family {
  /** Statements that make the tables where they don't exist yet. */
  tables?: string
  /** Brings what an older version has stored up to date, at each start. */
  upgrade?: (db: Database) => void
  /** For everybody who has signed in. */
  operations?: Partial<Record<Operation, Handler<Call>>>
  /** Also without a session. */
  openOperations?: Partial<Record<Operation, Handler<OpenCall>>>
  /** What is no operation of the app: files, sockets, pages for the browser. */
  routes?: (app: FastifyInstance, service: Service) => void | Promise<void>
}
