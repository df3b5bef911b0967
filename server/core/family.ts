import type { FastifyInstance } from 'fastify'
import type { ApplicationName } from '../../src/service/applications'
import type { Answer, OperationName, Sent } from '../../src/service/operations'
import type { LetIn } from '../../src/service/operations/operation'
import type { Place } from './access'
import type { Attempts } from './attempts'
import type { VerificationCodes } from './codes'
import type { Database } from './database'
import type { Params } from './params'
import type { Presence } from './presence'
import type { FileAnswer, Reply } from './reply'
import type { Session } from './session'
import type { Settings } from '../settings'

/** What lives as long as the service runs. */
export interface Service {
  db: Database
  families: Family[]
  settings: Settings
  codes: VerificationCodes
  attempts: Attempts
  presence: Presence
  /** A line for the person who runs the service. */
  print(line: string): void
}

/** Where a call comes from. */
export interface Caller {
  address: string
  /** A secret that the device keeps, by which it is known again. */
  device: string
}

/** A call by anybody. What reads parameters names them: `Call<'company_id' | 'keyword'>`. */
export interface OpenCall<Field extends string = never> {
  service: Service
  db: Database
  params: Params<Field>
  caller: Caller
}

export interface User {
  id: number
  username: string
  mobile: string
}

/** A call by somebody who has signed in. */
export interface Call<Field extends string = never> extends OpenCall<Field> {
  user: User
  session: Session
  /** Which earlier call this one corrects. */
  lostSave?: LostSave
}

/** A save that was accepted, while its answer got lost: what the same page sends next starts from it. */
export interface LostSave {
  /** By their names, but for long ones. */
  sent: Map<string, string>
  /** Whom it has let in, where it only adds people. */
  people: Partial<LetIn>
  /** The record that it has created, for operations that name it by another parameter than `id`. */
  id?: number
  /** A handler has seen to it that this call replaces what the first one has stored, and adds nothing beside it. */
  isReplaced: boolean
}

/** Whose deed something is. */
export type Author = Pick<Call, 'db'> & { user: Pick<User, 'id' | 'username'> }

/** Somebody is no member any more: of a whole company, or of one of its project departments alone. */
export interface Departure extends Place {
  user: Author['user']
}

type Field<Name extends OperationName> = keyof Sent<Name> & string

/** A call of one of these operations: `CallOf<'saveForm'>`. */
export type CallOf<Name extends OperationName> = Call<Field<Name>>

type Result<Data> = Data | Reply<Data> | FileAnswer

/**
 * Each returns the data of the answer, or a Reply made by done() or answer().
 * It runs in one transaction, so a refusal or an error leaves nothing behind. Only an async handler has no such
 * protection: it does its waiting first, then writes in db.transaction().
 */
type Handler<Caller, Name extends OperationName> = (
  call: Caller,
) => Result<Answer<Name>> | Promise<Result<Answer<Name>>>

/** Handlers by the names of their operations, for what treats all alike. */
export type Handlers<Caller> = Record<string, (call: Caller) => unknown>

export interface RecordName {
  /** The kind of the record: with "详情" after it, the name of its page in the app. */
  title: string
  name: string
  /** The id of its template, where it has one. */
  form_id?: number
}

/** What the search of everything looks for. */
export interface Sought {
  text: string
  /** The project departments where the caller may see the records of an application. */
  placesOf: (application: ApplicationName) => number[]
  /** The newest ones are enough. */
  most: number
}

export interface FoundRecord {
  id: number
  project_id: number
  /** Lines of which one holds what was sought. */
  text: string
}

/** Operations that belong together, with the tables that only they own. */
export interface Family {
  /** Statements that make the tables where they don't exist yet. */
  tables?: string
  /** Brings what an older version has stored up to date, at each start. */
  upgrade?: (db: Database, print?: Service['print']) => void
  /**
   * Says where the record of the family with this id lies, after refusing it to those who may not see it; undefined when
   * the family has no such record. All kinds of records count their ids together, so it is found by its id alone.
   */
  seeRecord?: (call: Call, id: number) => Place | undefined
  /** What the record of the family with this id is called where others refer to it; undefined when there is none. */
  nameRecord?: (db: Database, id: number) => RecordName | undefined
  /** Finds records by their number or title: others wait meanwhile. */
  findRecords?: (db: Database, sought: Sought) => FoundRecord[]
  /** Sees to what waits for somebody who has just left. */
  memberLeft?: (db: Database, departure: Departure) => void
  /** For everybody who has signed in. */
  operations?: { [Name in OperationName]?: Handler<Call<Field<Name>>, Name> }
  /** Also without a session. */
  openOperations?: { [Name in OperationName]?: Handler<OpenCall<Field<Name>>, Name> }
  /** What is no operation of the app: files, sockets, pages for the browser. */
  routes?: (app: FastifyInstance, service: Service) => void | Promise<void>
}
