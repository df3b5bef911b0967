/** The first character of each initial, in the order of pronunciation. */
const FIRSTS = '阿八嚓哒妸发旮哈讥咔垃妈拏噢妑七呥仨他穵夕丫帀'
const INITIALS = 'ABCDEFGHJKLMNOPQRSTWXYZ'

const byPronunciation = new Intl.Collator('zh-Hans-CN')

/** Under which letter a name stands in an address book; "#" for none. */
export function initialOf(name = ''): string {
  const [first = '#'] = name.trim()
  if (!/\p{Script=Han}/u.test(first)) return first.toUpperCase()
  return INITIALS[[...FIRSTS].findLastIndex((start) => byPronunciation.compare(start, first) <= 0)] ?? '#'
}
