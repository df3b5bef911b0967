import { rounded } from '../../../src/service/decimals'

const DIGITS = '零壹贰叁肆伍陆柒捌玖'
const PLACES = ['', '拾', '佰', '仟']
const GROUPS = ['', '万', '亿', '万亿']
/** Beyond it a number no longer holds its cents. */
const MOST = 1e13

/** A sum of money as it is written on a cheque; empty for what is none. */
export function moneyInWords(value: unknown): string {
  const sum = rounded(typeof value === 'number' || typeof value === 'string' ? value : '')
  if (String(value).trim() === '' || !Number.isFinite(Number(value)) || Math.abs(sum) >= MOST) return ''
  const [yuan = '0', cents = '00'] = Math.abs(sum).toFixed(2).split('.')
  const [jiao = '0', fen = '0'] = cents
  const whole = Number(yuan) ? `${wholeInWords(yuan)}元` : ''
  const part =
    cents === '00'
      ? '整'
      : `${jiao === '0' ? (whole ? '零' : '') : `${digit(jiao)}角`}${fen === '0' ? '' : `${digit(fen)}分`}`
  return `${sum < 0 ? '负' : ''}${whole || (cents === '00' ? '零元' : '')}${part}`
}

const digit = (figure: string) => DIGITS[Number(figure)]!

/** By groups of four figures. Zeros between others are read once, those at the end of a group not at all. */
function wholeInWords(figures: string): string {
  const groups = figures.match(/\d{1,4}(?=(\d{4})*$)/g) ?? []
  return groups
    .map((group, place) => {
      const words = [...group]
        .map((figure, index) => (figure === '0' ? '零' : digit(figure) + PLACES[group.length - 1 - index]))
        .join('')
      const read = words.replace(/零+/g, '零').replace(/零$/, '')
      return read && read + GROUPS[groups.length - 1 - place]
    })
    .join('')
}
