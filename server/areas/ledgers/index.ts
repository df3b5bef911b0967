/*
 * Joins the labour and machinery ledgers to the server as one family. Both kinds share their
 * tables and their operations, and each path is bound to the kind that its operation gets beside
 * the call. Where only the id of a record is known, its row is read first, since the kind stored
 * there decides which application's rights and name apply.
 */
import type { Call, Family, FoundRecord } from '../../core/family'
import { requireView } from '../../core/rights'
import { labour, ledgerOf, ledgerTables, machinery, type Kind } from './ledger'
import { ledgerDetails, listLedgers, useDetails } from './read'
import { addType, deleteType, sortTypes } from './types'
import { deleteUse, saveUse } from './uses'
import { deleteLedger, saveLedger } from './write'

/**
 * Fixes the kind and leaves a function of the call alone, with the parameter names and the type of
 * the answer kept.
 */
const of =
  <Data, Field extends string>(kind: Kind, operation: (call: Call<Field>, kind: Kind) => Data) =>
  (call: Call<Field>) =>
    operation(call, kind)

/** The labour and machinery ledgers of project departments. */
export const ledgersFamily: Family = {
  tables: ledgerTables,
  // An unknown id gives undefined. Otherwise the right to view is asked for in the workspace of
  // the ledger, wherever the caller is, and before the ledger is handed out.
  seeRecord(call, id) {
    const kept = call.db.get<{ kind: Kind['name'] }>('select kind from ledgers where id = ?', id)
    if (!kept) return
    const kind = kept.kind === 'labour' ? labour : machinery
    const { ledger, at } = ledgerOf(call, kind, id)
    requireView(call, at, kind.application)
    return ledger
  },
  nameRecord(db, id) {
    const kept = db.get<{ kind: Kind['name']; title: string }>(
      'select kind, title from ledgers where id = ?',
      id,
    )
    // Without a row, undefined is passed on.
    return kept && { title: (kept.kind === 'labour' ? labour : machinery).application, name: kept.title }
  },
  // Each kind is searched by itself because the places depend on its application. The limit holds
  // per kind: with most at 10 up to 20 records come back, labour first, and the highest ids first
  // within a kind.
  findRecords: (db, { text, placesOf, most }) =>
    [labour, machinery].flatMap(({ name, application }) =>
      db.all<FoundRecord>(
        `select id, project_id, title || char(10) || relate_man as text from ledgers
         where kind = ? and project_id in (select value from json_each(?))
           and instr(lower(title || ' ' || relate_man), lower(?))
         order by id desc limit ?`,
        name,
        JSON.stringify(placesOf(application)),
        text,
        most,
      ),
    ),
  operations: {
    getEmploymentLedger: of(labour, listLedgers),
    getEmploymentLedgerDetails: of(labour, ledgerDetails),
    getEmploymentLedgerRecord: of(labour, useDetails),
    editEmploymentLedger: of(labour, saveLedger),
    delEmploymentLedger: of(labour, deleteLedger),
    addWorkType: of(labour, addType),
    delWorkType: of(labour, deleteType),
    saveWorkTypeSort: of(labour, sortTypes),
    editEmploymentLedgerRecord: of(labour, saveUse),
    delEmploymentLedgerRecord: of(labour, deleteUse),

    getMachineryLedger: of(machinery, listLedgers),
    getMachineryLedgerDetails: of(machinery, ledgerDetails),
    getMachineryLedgerRecord: of(machinery, useDetails),
    editMachineryLedger: of(machinery, saveLedger),
    delMachineryLedger: of(machinery, deleteLedger),
    addMachineryType: of(machinery, addType),
    delMachineryType: of(machinery, deleteType),
    saveMachineryTypeSort: of(machinery, sortTypes),
    editMachineryLedgerRecord: of(machinery, saveUse),
    delMachineryLedgerRecord: of(machinery, deleteUse),
  },
}
