/*
 * Builds the template for machinery ledgers on the same ledgerHead, with addLedgers writing
 * samples of that kind.
 */
import { template } from '../../forms/templates/template'
import { machinery } from '../ledger'
import { foundFromForm, ledgerHead } from '../ledgerHead'
import { addLedgers } from '../samples'

export const machineryLedgers = template(45, '机械台账', ledgerHead, {
  naming: ['台账名称'],
  found: foundFromForm(machinery),
  sample: (writer) => addLedgers(writer, 'machinery'),
})
