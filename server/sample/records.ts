import type { Sample } from './sample'
import { addContracts, addInsurances, addLetters } from '../areas/records/samples/contracts'
import { sampleFiles } from './files'
import { addEquipment, addLabour } from '../areas/libraries/samples/labour'
import { addMaterials, addSuppliers } from '../areas/libraries/samples/libraries'
import { addMoney } from '../areas/finance/samples/money'
import { addPayments } from '../areas/records/samples/payments'
import { addPlans } from '../areas/records/samples/plans'
import { addInquiries, addStock, addSupplyContracts } from '../areas/materials/samples/purchasing'
import { addLedgers } from '../areas/ledgers/samples/ledgers'
import { addRegisters } from '../areas/records/samples/registers'
import { addSheets } from '../areas/records/samples/sheets'
import { RecordWriter } from './writer'

/** A year of work in the first project department: every book holds more than a page. */
export const sampleRecords: Sample = async (service) => {
  const { db } = service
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
    addMoney(db, writer, addSupplyContracts(db, writer, suppliers, materials))
    addPayments(writer)
    addStock(writer, materials)
    addInquiries(db, writer)
  })
}
