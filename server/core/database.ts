import Libsql from 'libsql'

export type Value = string | number | boolean | null | undefined | Uint8Array

type Statement = ReturnType<InstanceType<typeof Libsql>['prepare']>

const MOST_STATEMENTS = 500

/** The SQLite file. Statements are prepared once; values only ever travel as parameters. */
export class Database {
  private readonly connection: InstanceType<typeof Libsql>
  private readonly statements = new Map<string, Statement>()

  constructor(file: string) {
    this.connection = new Libsql(file)
    this.connection.exec(`
      pragma journal_mode = wal;
      pragma synchronous = normal;
      pragma foreign_keys = on;
      pragma busy_timeout = 5000;
      pragma temp_store = memory;
      pragma cache_size = -32000;
    `)
  }

  /** Runs statements without parameters: tables and indexes. */
  exec(sql: string): void {
    this.connection.exec(sql)
  }

  get<Row>(sql: string, ...values: Value[]): Row | undefined {
    const row = this.prepare(sql).get(values.map(bound)) as (Row & { _metadata?: unknown }) | undefined
    // The driver adds its timing to single rows, which would end up in the answers.
    if (row) delete row._metadata
    return row
  }

  all<Row>(sql: string, ...values: Value[]): Row[] {
    return this.prepare(sql).all(values.map(bound)) as Row[]
  }

  /** Returns the number of rows changed. */
  run(sql: string, ...values: Value[]): number {
    return this.prepare(sql).run(values.map(bound)).changes
  }

  /** All or nothing. One inside another undoes only its own part, which its caller may survive. */
  transaction<Result>(work: () => Result): Result {
    const [begin, keep, undo] = this.connection.inTransaction
      ? ['savepoint inner_part', 'release inner_part', 'rollback to inner_part; release inner_part']
      : ['begin', 'commit', 'rollback']
    this.connection.exec(begin)
    try {
      const result = work()
      this.connection.exec(keep)
      return result
    } catch (error) {
      if (this.connection.inTransaction) this.connection.exec(undo)
      throw error
    }
  }

  close(): void {
    this.statements.clear()
    this.connection.close()
  }

  private prepare(sql: string): Statement {
    let statement = this.statements.get(sql)
    if (!statement) {
      statement = this.connection.prepare(sql)
      this.statements.set(sql, statement)
      if (this.statements.size > MOST_STATEMENTS) {
        this.statements.delete(this.statements.keys().next().value as string)
      }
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
    throw new TypeError('Not a number that can be stored')
  }
  if (typeof value === 'string' || value instanceof Uint8Array) return value
  throw new TypeError(`A ${typeof value} can't be stored; make it a text first`)
}
