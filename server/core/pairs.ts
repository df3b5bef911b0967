/**
 * Text that a full-text index can find by any piece of it. Its words are pairs of neighbouring characters: Chinese has no
 * blanks between its words, and many of them have two characters only.
 */

/** How the tables of such an index take their words. */
export const PAIR_TOKENS = `prefix = '1', tokenize = "unicode61 remove_diacritics 0 categories 'L* M* N* P* S* Co'"`

const BLANK = '␣'

function pairsOf(text: string): string[] {
  const characters = [...text.replace(/\s/g, BLANK)]
  return characters.slice(1).map((character, index) => `${characters[index]}${character}`)
}

/**
 * How often one pair counts in a text, and in a search. The index compares each place of a pair in the texts with each in
 * the search: without a limit, one character written without end would stop everybody's search.
 */
const MOST_IN_TEXT = 1000
const MOST_IN_SEARCH = 5
/** Stands in the place of a pair that counts no more. */
const SKIPPED = '\uE000'

/** The words of a text, whose lines people read with a blank between. One more lets its last character begin a pair too. */
export function pairsIn(text: string): string {
  const counts = new Map<string, number>()
  return pairsOf(text + BLANK)
    .map((pair) => (countIn(counts, pair) > MOST_IN_TEXT ? SKIPPED : pair))
    .join(' ')
}

/** The query for texts that hold the piece; empty for an empty piece, which all of them hold. */
export function holding(piece: string): string {
  const counts = new Map<string, number>()
  const pairs = pairsOf(piece)
  const end = pairs.findIndex((pair) => countIn(counts, pair) > MOST_IN_SEARCH)
  if (pairs.length) return quoted((end < 0 ? pairs : pairs.slice(0, end)).join(' '))
  return piece && `${quoted(piece)} *`
}

function countIn(counts: Map<string, number>, pair: string): number {
  const count = (counts.get(pair) ?? 0) + 1
  counts.set(pair, count)
  return count
}

const quoted = (words: string) => `"${words.replaceAll('"', '""')}"`
