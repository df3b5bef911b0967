/*
 * Runs the functions that fill the books, in one transaction and with one writer for the first
 * project. What one returns feeds later ones: suppliers go into the materials, both into the
 * supply contracts, those into the money, and the materials also into the stock. The order of
 * these calls therefore matters.
 */
import type { Sample } from '..'
import { addContracts, addInsurances, addLetters } from './contracts'
import { sampleFiles } from './files'
import { addEquipment, addLabour } from './labour'
import { addMaterials, addSuppliers } from './libraries'
import { addMoney } from './money'
import { addPayments } from './payments'
import { addPlans } from './plans'
import { addInquiries, addStock, addSupplyContracts } from './purchasing'
import { addLedgers } from './ledgers'
import { addRegisters } from './registers'
import { addSheets } from './sheets'
import { RecordWriter } from './writer'

/** A year of work in the first project department: every book holds more than a page. */
export const sampleRecords: Sample = async (service) => {
  const { db } = service
  // Awaited here, since the callback of the transaction is synchronous. Without a project the
  // files are there but no records follow.
  const files = await sampleFiles(service)
  const project = db.get<{ id: number; company_id: number }>(
    'select id, company_id from projects order by id',
  )
  if (!project) return
  db.transaction(() => {
    const writer = new RecordWriter(db, project.company_id, project.id, files)
    const suppliers = addSuppliers(db, writer)
    const materials = addMaterials(writer, suppliers)
    addLabour(writer)
    addEquipment(writer)
    addContracts(writer)
    addInsurances(writer)
    addLetters(writer)
    addSheets(writer)
    addPlans(writer)
    addRegisters(db, writer)
    addLedgers(db, writer)
    // The argument is evaluated first, so the supply contracts are written before addMoney starts.
    addMoney(db, writer, addSupplyContracts(db, writer, suppliers, materials))
    addPayments(writer)
    addStock(writer, materials)
    addInquiries(db, writer)
  })
}
