/*
 * Pairs the short picture names of the workbench and of some libraries with shapes and colours.
 * The colour tells the subject of a group, so choosing the group for a new name also chooses its
 * colour. The groups are spread into one object for each export.
 */
import { colour } from '../drawing.ts'
import { folder, inColour } from '../folder.ts'

const { accent, money, time, materials, quiet } = colour

/**
 * All groups fill one path, so a name may stand in only one of them: given twice, it would keep
 * the shape and colour of the later group. The group in quiet holds a single name, set apart from
 * the four subjects.
 */
export const workbench = {
  // papers of the project
  ...folder('image/workbench', inColour(accent), {
    gcgk: 'building-one',
    sght: 'agreement',
    tzzhs: 'doc-search',
    sgfa: 'road-cone',
    sfw: 'mail',
    sjbgd: 'file-editing',
    zld: 'file-tips',
    lxd: 'comments',
    qzd: 'seal',
    jszl: 'file-cabinet',
    xdjgt: 'compass',
  }),
  // money, and what is settled
  ...folder('image/workbench', inColour(money), {
    sfd: 'file-success',
    gcbx: 'protect',
    gckbs: 'financing-two',
    bzjyj: 'deposit',
    sfp: 'ticket-one',
    kfp: 'bill',
    szmx: 'wallet',
  }),
  // people, machines and their time
  ...folder('image/workbench', inColour(time), {
    ygtz: 'worker',
    lxrg: 'helmet-one',
    jxtz: 'engineering-vehicle',
    lxjx: 'electric-drill',
    qyrz: 'notebook-one',
    gqqz: 'schedule',
  }),
  // materials
  ...folder('image/workbench', inColour(materials), {
    tzcl: 'chart-histogram-one',
    xjbj: 'balance-two',
    gyht: 'transaction-order',
    cgdd: 'shopping-cart',
    kc: 'box',
    jygh: 'exchange-four',
    ly: 'delivery',
    ylxx: 'cube-three',
  }),
  ...folder('image/workbench', inColour(quiet), { ycgn: 'preview-close-one' }),
}

/**
 * These names lie in two folders, maintain and image. The table in homes.ts fills image too, so a
 * new name for that folder must differ from those there.
 */
export const libraries = {
  ...folder('maintain', inColour(accent), { gys: 'shop' }),
  ...folder('maintain', inColour(materials), { cailiao: 'cube-three' }),
  ...folder('maintain', inColour(time), { lwtz: 'worker' }),
  ...folder('maintain', inColour(money), { cldj: 'tag-one', lwdj: 'paper-money' }),
  ...folder('image', inColour(accent), { sebei: 'electric-drill' }),
  ...folder('image', inColour(materials), { yuliao: 'recycling' }),
}
