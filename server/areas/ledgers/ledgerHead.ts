import type { FormField } from '../../../src/service/types/formField'
import type { InProject } from '../../../src/service/types/place'
import type { Call } from '../../core/family'
import { valueOf } from '../forms/fields'
import { must, text } from '../forms/templates/fields'
import type { Kind } from './ledger'
import { foundLedger } from './write'

/** The record form asks for the head of a ledger; saving it founds the ledger. */
export const ledgerHead = [text('台账名称', must), text('联系人', must), text('联系电话')]

export const foundFromForm = (kind: Kind) => (call: Call<keyof InProject>, fields: FormField[]) =>
  foundLedger(call, kind, {
    title: valueOf(fields, '台账名称'),
    relate_man: valueOf(fields, '联系人'),
    relate_phone: valueOf(fields, '联系电话'),
  })
