/*
 * Turns a list of tabs into a table of picture paths, with two entries for each row: the chosen
 * state in accent and the plain one in quiet, both from the same shape.
 */
import { colour, icon } from '../drawing.ts'
import { iconShape } from '../iconShape.ts'

const { accent, quiet } = colour

/** A tab's picture, and the one of the chosen tab. */
const tabs: [string, string, string][] = [
  ['coop', 'coop2', 'comments'],
  ['team', 'team2', 'peoples'],
  ['work', 'work2', 'all-application'],
  ['yunp', 'yunp', 'cloud-storage'],
  ['order2', 'iconss', 'database-point'],
  ['iconindex2', 'iconindex', 'message'],
  ['classification2', 'iconmy', 'address-book'],
  ['my2', 'my2', 'data-screen'],
  ['shour1', 'shour2', 'income'],
  ['zhuc1', 'zhuc2', 'expenses'],
  ['qianz1', 'qianz2', 'seal'],
  ['fap1', 'fap2', 'bill'],
  ['income', 'income1', 'income'],
  ['expenditure', 'expenditure1', 'expenses'],
  ['visa', 'visa1', 'seal'],
  ['ticket', 'ticket1', 'bill'],
]

/**
 * The row coop, coop2, comments gives tabbar/coop2.png in accent and tabbar/coop.png in quiet.
 * Where a row has one name for both, as yunp does, the later entry wins and the picture is in
 * quiet.
 */
export const tabPictures = Object.fromEntries(
  tabs.flatMap(([plain, chosen, shape]) => [
    [`tabbar/${chosen}.png`, icon(iconShape(shape), accent)],
    [`tabbar/${plain}.png`, icon(iconShape(shape), quiet)],
  ]),
)
