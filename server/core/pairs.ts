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

/** The words of a text. Each line ends with a blank, so that its last character begins a pair too. */
export const pairsIn = (text: string): string =>
  text
    .split('\n')
    .flatMap((line) => pairsOf(line + BLANK))
    .join(' ')

/** The query for texts that hold the piece; empty for an empty piece, which all of them hold. */
export function holding(piece: string): string {
  const pairs = pairsOf(piece)
  if (pairs.length) return quoted(pairs.join(' '))
  return piece && `${quoted(piece)} *`
}

const quoted = (words: string) => `"${words.replaceAll('"', '""')}"`
