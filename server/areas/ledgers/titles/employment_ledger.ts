/*
 * Builds the template for labour ledgers, whose sample rows come from addLedgers with the matching
 * kind.
 */
import { template } from '../../forms/templates/template'
import { labour } from '../ledger'
import { foundFromForm, ledgerHead } from '../ledgerHead'
import { addLedgers } from '../samples'

export const labourLedgers = template(44, '用工台账', ledgerHead, {
  naming: ['台账名称'],
  found: foundFromForm(labour),
  sample: (writer) => addLedgers(writer, 'labour'),
})
