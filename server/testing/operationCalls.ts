import type { Answer, OperationName, Sent } from '../../src/service/operations'
import type { Id } from '../../src/service/reply'
import type { ReplyBody } from '../core/reply'

export interface TestReply<Data> extends ReplyBody<Data> {
  status: number
}

/** The names are the operation's own; tests send wrong values, too, and lists as JSON text. */
type Params<Name extends OperationName> = { request_id?: string } & {
  [Field in keyof Sent<Name>]?: Sent<Name>[Field] | string | number
}

/** The service answers ids as numbers. */
type Served<Data> = unknown extends Data
  ? Data
  : [Id] extends [Data]
    ? number
    : { [Field in keyof Data]: Served<Data[Field]> }

/** What a test that gets the operation from a table has to say: `call<LedgerDetails>(kind.details, …)`. */
type Named<Data> = [Data] extends [never] ? never : OperationName

export interface CallOperation {
  <Name extends OperationName>(
    operation: Name,
    params?: Params<Name>,
    token?: string,
  ): Promise<TestReply<Served<Answer<Name>>>>
  <Data = never>(operation: Named<Data>, params?: object, token?: string): Promise<TestReply<Data>>
}

export interface CallAs<Who> {
  <Name extends OperationName>(
    who: Who,
    operation: Name,
    params?: Params<Name>,
  ): Promise<TestReply<Served<Answer<Name>>>>
  <Data = never>(who: Who, operation: Named<Data>, params?: object): Promise<TestReply<Data>>
}
