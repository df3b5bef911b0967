/*
 * Assigns pictures to names in three folders as plain data, worked out once when the module loads.
 * Each folder() call gets a path, a way to paint from inColour(), and a table of names and shapes;
 * the results are spread into one object. A shape is either a short name such as 'calendar' or
 * markup, written out or made by figure() and sign().
 */
import { colour } from '../drawing.ts'
import { folder, inColour } from '../folder.ts'
import { figure, sign } from '../ownShapes.ts'

const { accent, money, danger, time, materials, text } = colour

/**
 * Calls that share a path differ only in colour, so a name must occur once per path: the spread
 * that comes later would replace the earlier entry. The digits get their names from their position
 * in the list: 'zero' stands at 0 and becomes key 0, 'nine' becomes key 9. Moving a word in that
 * list would put its figure under another digit.
 */
export const approvals = {
  ...folder('approve/kj', inColour(accent), {
    wenb: 'text',
    dhwenb: 'align-text-left-one',
    number: 'hashtag-key',
    jine: 'finance',
    gongs: 'calculator',
    dayoy: 'calendar',
    time: 'time',
    danxuan: 'radio-two',
    duoxuan: 'check-correct',
    chengy: 'people',
    bumgl: 'branch-one',
    fujian: 'paperclip',
    guanlqd: 'link-two',
    mingx: 'list-view',
    shuimwz: 'info',
    phonen: 'iphone',
  }),
  ...folder('approve/jsq', inColour(text), {
    ...Object.fromEntries(
      ['zero', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine'].map((word, value) => [
        value,
        figure(word),
      ]),
    ),
    dian: '<circle cx="24" cy="35" r="3" fill="currentColor" fill-opacity="1"/>',
    zuo: sign('M28 9C20 17 20 31 28 39'),
    you: sign('M20 9C28 17 28 31 20 39'),
  }),
  ...folder('approve/jsq', inColour(accent), {
    per: 'percentage',
    jia: 'plus',
    jian: 'minus',
    cheng: 'close',
    chu: sign('M10 24H38M24 12V12.1M24 36V36.1'),
  }),
  ...folder('approve/jsq', inColour(danger), {
    shanchu: 'delete-two',
    ac: sign('M8 34L15 14L22 34M10.5 28H19.500M40 18C36 12 27 14 27 24C27 34 36 36 40 30'),
  }),
  ...folder('approve/template', inColour(accent), {
    general: 'notes',
    contract: 'agreement',
    seal: 'seal',
    trip: 'luggage',
    outing: 'local-two',
    car: 'car',
    document: 'mail',
  }),
  ...folder('approve/template', inColour(money), {
    expense: 'financing-two',
    payment: 'bank-card',
    invoice: 'bill',
    wage: 'wallet',
    loan: 'financing-one',
  }),
  ...folder('approve/template', inColour(time), {
    leave: 'calendar',
    overtime: 'time',
    attendance: 'fingerprint',
    recruit: 'people-plus',
    transfer: 'switch',
    resign: 'logout',
  }),
  ...folder('approve/template', inColour(materials), {
    purchase: 'shopping-cart',
    materials: 'cube-three',
    issue: 'delivery',
    repair: 'tool',
    machine: 'engineering-vehicle',
  }),
}
