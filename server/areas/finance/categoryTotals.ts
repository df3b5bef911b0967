import { plus } from '../../../src/service/decimals'
import { moneyKind, moneyKinds, type MoneyKind } from '../../../src/service/moneyKinds'
import type { CategoryTotal, CategoryTotals, SmallCategoryTotals } from '../../../src/service/types/finance'
import type { Place } from '../../core/access'
import type { Database } from '../../core/database'
import type { Call, CallOf } from '../../core/family'
import { refuse } from '../../core/reply'
import { sumOf } from '../forms/tables'
import { inBook, NO_RIGHT, placeOfBoard, seesBoard, type Board } from './boardAccess'

const boards: Record<MoneyKind, Board> = {
  income: { application: '收支明细', group: 0 },
  expense: { application: '收支明细', group: 1 },
}

/** What stands in the columns of an entry without a category. */
const NONE = ''

interface Category {
  id: string
  title: string
  count: number
  num: number
  below: Category[]
}

/** A part of a whole, as people read it. */
export const percentOf = (part: number, whole: number) => (whole ? (part / whole) * 100 : 0).toFixed(2)

/** Shares are of the sizes, so that they make 100 % also where something was paid back. */
const sharesOf = (parts: { count: number }[]) => {
  const whole = plus(...parts.map(({ count }) => Math.abs(count)))
  return ({ count }: { count: number }) => `${percentOf(Math.abs(count), whole)}%`
}

const sumUp = (parts: { count: number }[]) => plus(...parts.map(({ count }) => count))
const largestFirst = (one: Category, other: Category) =>
  Number(one.id === NONE) - Number(other.id === NONE) || other.count - one.count || other.num - one.num

/** All entries of a kind by their categories, those without one last. Whatever adds up entries by category stands on it. */
function categoriesOf(db: Database, place: Place, kind: MoneyKind): Category[] {
  const { where, values } = inBook(place, '收支明细')
  const { status, amount } = moneyKinds[kind]
  const sums = db.all<{ main: string; sub: string; count: number; num: number }>(
    `select ext1 as main, ext2 as sub, ${sumOf(amount)} as count, count(*) as num
     from form_records where ${where} and check_status = ? group by ext1, ext2`,
    ...values,
    status,
  )
  const choices = db.all<{ id: string; p_id: string; title: string }>(
    `select cast(id as text) as id, cast(p_id as text) as p_id, title from form_choices
     where project_id = ? and kind = ? order by id`,
    place.project_id,
    kind,
  )
  // A form that was open while somebody deleted a category can still save an entry in it.
  for (const { main, sub } of sums) {
    for (const [id, p_id] of [
      [main, '0'],
      [sub, main],
    ] as const) {
      if (id !== NONE && !choices.some((choice) => choice.id === id))
        choices.push({ id, p_id, title: '已删除的分类' })
    }
  }
  const category = (id: string, title: string, found: typeof sums, below: Category[] = []): Category => ({
    id,
    title,
    count: sumUp(found),
    num: found.reduce((all, { num }) => all + num, 0),
    below,
  })
  const under = (main: string) => {
    const found = sums.filter((sum) => sum.main === main)
    const subs = choices.filter(({ p_id }) => p_id === main)
    const rest = found.filter(({ sub }) => sub === NONE)
    return [
      ...subs.map(({ id, title }) =>
        category(
          id,
          title,
          found.filter(({ sub }) => sub === id),
        ),
      ),
      // Entries of the big category alone belong to its sum, too.
      ...(rest.length ? [category(NONE, '未分小类', rest)] : []),
    ].sort(largestFirst)
  }
  return [...choices.filter(({ p_id }) => p_id === '0'), { id: NONE, title: '未分类' }]
    .map(({ id, title }) =>
      category(
        id,
        title,
        sums.filter(({ main }) => main === id),
        id === NONE ? [] : under(id),
      ),
    )
    .sort(largestFirst)
}

function asTotals(categories: Category[]): CategoryTotal[] {
  const shareOf = sharesOf(categories)
  return categories.map((category) => ({
    data_key: category.title,
    count: category.count,
    rate: shareOf(category),
    num: category.num,
    data_type: category.id === NONE ? -1 : Number(category.id),
  }))
}

/** The categories of the kinds that the caller sees. */
function seenCategories(call: Call<'product_id'>): Partial<Record<MoneyKind, Category[]>> {
  const place = placeOfBoard(call)
  const kinds = (['income', 'expense'] as const).filter((kind) => seesBoard(call, place, boards[kind]))
  return Object.fromEntries(kinds.map((kind) => [kind, categoriesOf(call.db, place, kind)]))
}

/** Income or expenses by big category, or one of these by its small ones. */
export function categoryTotals(call: CallOf<'getIncomeExpend'>): CategoryTotals {
  const seen = seenCategories(call)
  const categories = seen[moneyKind('boardType', call.params.text('search_type'))] ?? refuse(NO_RIGHT)
  const parent = call.params.text('pid')
  return {
    count_0: sumUp(seen.income ?? []),
    count_1: sumUp(seen.expense ?? []),
    list: asTotals(
      parent
        ? (categories.find(({ id }) => id === parent)?.below ?? [])
        : categories.filter(({ num }) => num > 0),
    ),
  }
}

/** The small categories of both kinds, each under its big one. */
export function smallCategoryTotals(call: CallOf<'new_income_expenses'>) {
  const { income, expense } = seenCategories(call)
  if (!income && !expense) refuse(NO_RIGHT)
  return { income_list: bySmallOnes(income), expenses_list: bySmallOnes(expense) }
}

const bySmallOnes = (categories: Category[] = []): SmallCategoryTotals[] =>
  categories
    .filter(({ id }) => id !== NONE)
    .map(({ id, below }) => ({
      id: Number(id),
      child: asTotals(below).map(({ data_key, count, rate, num, data_type }) => ({
        data_key2: data_key,
        count,
        rate,
        num,
        data_type2: data_type === -1 ? '' : data_type,
      })),
    }))
