import { sampleDrive } from '../areas/drive/samples/drive'
import { sampleCompany } from '../areas/companies/samples/company'
import { sampleFinance } from '../areas/finance/samples'
import { sampleAlbums } from '../areas/albums/samples'
import { sampleApprovals } from '../areas/approvals/samples'
import { sampleColleagues } from '../areas/members/samples/colleagues'
import { sampleContacts } from '../areas/members/samples/contacts'
import { sampleOrders } from '../areas/materials/orders/samples'
import { samplePurchaseRule } from '../areas/materials/samplePurchaseRule'
import { sampleReferral } from '../areas/personal/samples'
import { sampleReports } from '../areas/reports/samples'
import { sampleTasks } from '../areas/tasks/samples'
import { sampleLogs } from '../areas/logs/samples'
import { sampleMessages } from '../areas/messages/samples'
import { sampleReminders } from '../areas/reminders/samples'
import { sampleRecords } from './records'
import { sampleOwnApplications } from '../areas/applications/samples/ownApplications'
import { sampleRights } from '../areas/applications/samples/rights'
import type { Sample } from './sample'

/** In the order in which they fill an empty service. */
export const samples: Sample[] = [
  sampleCompany,
  sampleColleagues,
  sampleRights,
  sampleOwnApplications,
  sampleContacts,
  sampleDrive,
  sampleRecords,
  sampleFinance,
  samplePurchaseRule,
  sampleOrders,
  sampleApprovals,
  sampleTasks,
  sampleReports,
  sampleLogs,
  sampleAlbums,
  sampleReminders,
  sampleMessages,
  sampleReferral,
]
