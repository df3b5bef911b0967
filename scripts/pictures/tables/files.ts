/*
 * Gives the pictures of file types and of actions on records their shapes and colours. Both tables
 * fill the same folder path, image/form, and the colour is chosen by the group in which a name
 * stands. Shapes without a ready name are path data handed to page().
 */
import { colour, filledIcon } from '../drawing.ts'
import { folder, inColour } from '../folder.ts'
import { page } from '../ownShapes.ts'

const { accent, money, danger, time, mark, second, off } = colour

/**
 * Some names share a drawing, such as cad and dwg, video and mp4, or zip and rar. The path data is
 * repeated for each of them, so a change to one has to be made in the other as well.
 */
export const fileKinds = {
  ...folder('image/form', inColour(accent), {
    word: 'file-word',
    html: 'file-code',
    js: 'file-code',
    json: page('M21 20C17 20 20 27 16 27C20 27 17 34 21 34M27 20C31 20 28 27 32 27C28 27 31 34 27 34'),
    formData: 'file-hash',
    cad: page('M17 33V20L31 33H17Z'),
    dwg: page('M17 33V20L31 33H17Z'),
    ps: page('M17 20H26V29H17V20ZM22 25H31V34H22V25Z'),
    yun: 'cloud-storage',
    cxjz: 'refresh',
  }),
  ...folder('image/form', inColour(money), {
    excel: 'file-excel',
    img: 'picture',
    image: 'picture',
    dui2: 'check-one',
  }),
  ...folder('image/form', inColour(danger), { pdf: 'file-pdf' }),
  ...folder('image/form', inColour(time), {
    ppt: page(
      'M22 21C18.500 21.500 16 24.300 16 28C16 31.900 19.100 35 23 35C26.700 35 29.500 32.500 30 29H22V21Z',
    ),
    video: page('M20 20L30 27L20 34V20Z'),
    mp4: page('M20 20L30 27L20 34V20Z'),
    mp3: 'file-music',
    folder: 'folder-close',
  }),
  ...folder('image/form', inColour(second), {
    txt: 'file-txt',
    file: 'notes',
    zip: page('M24 18V20M24 24V26M21 30H27V35H21V30Z'),
    rar: page('M24 18V20M24 24V26M21 30H27V35H21V30Z'),
  }),
}

/**
 * A name and its twin ending in 1 have the same shape in two colours: edit is in accent, edit1 in
 * off. Only follow has a third state, follow2, which is painted by filledIcon() in the mark
 * colour.
 */
export const recordActions = {
  ...folder('image/form', inColour(accent), {
    edit: 'edit',
    send: 'send',
    follow: 'star',
    record: 'history',
    share: 'share-two',
  }),
  ...folder('image/form', (shape) => filledIcon(shape, mark), { follow2: 'star' }),
  ...folder('image/form', inColour(off), {
    edit1: 'edit',
    send1: 'send',
    follow1: 'star',
    record1: 'history',
    share1: 'share-two',
  }),
}
