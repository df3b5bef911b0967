import Libsql from 'libsql'
import { refuse } from './reply'

export type Value = string | number | boolean | null | undefined | Uint8Array

type Statement = ReturnType<InstanceType<typeof Libsql>['prepare']>

const MOST_STATEMENTS = 500
/** Longer ones are rare, and each of them would take its room for good. */
const LONGEST_KEPT = 10_000
const READS = /^\s*select\b/i

/** The SQLite file. Statements are prepared once; values only ever travel as parameters. */
export class Database {
  private readonly connection: InstanceType<typeof Libsql>
  private readonly statements = new Map<string, Statement>()

  constructor(file: string) {
    this.connection = new Libsql(file)
    this.connection.exec(`
      pragma journal_mode = wal;
      pragma synchronous = full;
      pragma foreign_keys = on;
      pragma busy_timeout = 5000;
      pragma temp_store = memory;
      pragma cache_size = -16000;
    `)
  }

  /** Runs statements without parameters: tables and indexes. */
  exec(sql: string): void {
    this.connection.exec(sql)
  }

  get<Row>(sql: string, ...values: Value[]): Row | undefined {
    const row = this.use(sql, (statement) => statement.get(values.map(bound))) as
      (Row & { _metadata?: unknown }) | undefined
    // The driver adds its timing to single rows, which would end up in the answers.
    if (row) delete row._metadata
    return row
  }

  all<Row>(sql: string, ...values: Value[]): Row[] {
    return this.use(sql, (statement) => statement.all(values.map(bound))) as Row[]
  }

  /** Returns the number of rows changed. */
  run(sql: string, ...values: Value[]): number {
    return this.use(sql, (statement) => statement.run(values.map(bound))).changes
  }

  /**
   * All or nothing. One inside another undoes only its own part, which its caller may survive. The outer one locks the
   * file from its beginning: what has read an older state by the time it writes would be refused at once.
   */
  transaction<Result>(work: () => Result): Result {
    const [begin, keep, undo] = this.connection.inTransaction
      ? ['savepoint inner_part', 'release inner_part', 'rollback to inner_part; release inner_part']
      : ['begin immediate', 'commit', 'rollback']
    this.connection.exec(begin)
    let result: Result | undefined
    try {
      result = work()
      this.connection.exec(keep)
      return result
    } catch (error) {
      // Nobody hears any more how work that still waits for something ends.
      if (result instanceof Promise) result.catch(() => {})
      if (this.connection.inTransaction) this.connection.exec(undo)
      throw error
    }
  }

  close(): void {
    this.statements.clear()
    this.connection.close()
  }

  private use<Result>(sql: string, work: (statement: Statement) => Result): Result {
    // A statement that meets a locked file stays open, and no later transaction could end.
    const isAlone = !this.connection.inTransaction && !READS.test(sql)
    if (isAlone) return this.transaction(() => this.use(sql, work))
    const statement = this.statements.get(sql) ?? this.prepare(sql)
    try {
      return work(statement)
    } catch (error) {
      // The driver would repeat it at each later use of the statement.
      this.statements.delete(sql)
      throw error
    }
  }

  private prepare(sql: string): Statement {
    const statement = this.connection.prepare(sql)
    if (sql.length > LONGEST_KEPT) return statement
    this.statements.set(sql, statement)
    if (this.statements.size > MOST_STATEMENTS) {
      this.statements.delete(this.statements.keys().next().value as string)
    }
    return statement
  }
}

/** The driver stores plain numbers as 5.0 and ends the process on a boolean. */
function bound(value: Value): string | number | bigint | null | Uint8Array {
  if (value === undefined || value === null) return null
  if (typeof value === 'boolean') return value ? 1n : 0n
  if (typeof value === 'number') {
    if (Number.isSafeInteger(value)) return BigInt(value)
    if (Number.isFinite(value)) return value
    return refuse('请输入正确的数字')
  }
  if (typeof value === 'string' || value instanceof Uint8Array) return value
  throw new TypeError(`A ${typeof value} can't be stored; make it a text first`)
}
