/*
 * Sets shape and colour for pictures that lie directly in the image folder, split into two
 * exported tables. The second argument of folder() is a function from a shape to a picture: mostly
 * inColour() supplies it, while inline functions call tile() or filledIcon() where one colour for
 * the shape is not enough.
 */
import { colour, filledIcon, tile } from '../drawing.ts'
import { folder, inColour } from '../folder.ts'

const { accent, money, expense, time, text, second, off, light } = colour

/**
 * Names that fill the same folder must differ between the groups here and in records, whatever
 * their colour. Those with a hyphen need quotes. The last group passes two colours to tile(),
 * accent and its soft counterpart.
 */
export const homes = {
  ...folder('image', inColour(text), {
    kefu: 'headset-one',
    bangzhu: 'help',
    bangzhubeifen: 'scan-code',
    'wod-icon': 'people',
    head1: 'headset-one',
    head2: 'help',
    head3: 'scan-code',
    head4: 'people',
    shouy: 'home',
    'sous-w': 'search',
    xinxi2: 'remind',
    huisouz: 'delete',
    filter: 'setting-config',
    dian: 'more',
  }),
  ...folder('image', inColour(second), { qiehuan2: 'switch' }),
  ...folder('image', inColour(light), { paixu: 'sort-two', chuangjian: 'add-one' }),
  ...folder('image', inColour(colour.chat), { weix: 'wechat' }),
  ...folder('image', inColour(accent), {
    'jia1-icon': 'add-one',
    admin: 'setting-two',
    guanli: 'setting-two',
    appamin: 'all-application',
    appguanli: 'all-application',
    department: 'building-three',
  }),
  ...folder('image', inColour(time), { notice4: 'volume-notice' }),
  ...folder('image', inColour(second), { reuse: 'delete', del: 'delete' }),
  ...folder('image', (shape) => tile(shape, accent, colour.softAccent), {
    bumen: 'branch-one',
    'Icon-2': 'building-three',
    my: 'building-three',
  }),
}

/**
 * The two pushpins are one shape in two states: top-up1 is painted by inColour() in off, top-up2
 * by filledIcon() in accent.
 */
export const records = {
  ...folder('image', inColour(accent), {
    task: 'transaction',
    renwu: 'transaction',
    icon15: 'seal',
    report: 'data-file',
    ssp1: 'camera',
    'wend-icon': 'document-folder',
  }),
  ...folder('image', inColour(time), {
    tz: 'remind',
    gg: 'volume-notice',
    txsx: 'alarm-clock',
    file: 'folder-close',
  }),
  ...folder('image', inColour(money), { wdrz: 'notebook-one', shou: 'income' }),
  ...folder('image', inColour(expense), { zhi: 'expenses' }),
  ...folder('image', inColour(off), { 'top-up1': 'pushpin' }),
  ...folder('image', (shape) => filledIcon(shape, accent), { 'top-up2': 'pushpin' }),
}
