import type { Family } from '../core/family'
import { accountFamily } from './account'
import { administratorsFamily } from './administrators'
import { applicationsFamily } from './applications'
import { companiesFamily } from './companies'
import { driveFamily } from './drive'
import { emailFamily } from './email'
import { followsFamily } from './follows'
import { formsFamily } from './forms'
import { inquiriesFamily } from './inquiries'
import { joiningFamily } from './joining'
import { ledgersFamily } from './ledgers'
import { membersFamily } from './members'
import { operationRecordsFamily } from './operationRecords'
import { pcSignInFamily } from './pcSignIn'
import { positionFamily } from './position'
import { presenceFamily } from './presence'
import { projectsFamily } from './projects'
import { searchFamily } from './search'
import { signInFamily } from './signIn'
import { stockFamily } from './stock'
import { storageFamily } from '../storage'
import { supplierGroupsFamily } from './supplierGroups'
import { systemFamily } from './system'
import { verificationFamily } from './verification'
import { waitingFamily } from './waiting'
import { wechatFamily } from './wechat'

/** Every family of paths; a new one takes its place here and nowhere else. */
export const families: Family[] = [
  systemFamily,
  storageFamily,
  verificationFamily,
  signInFamily,
  wechatFamily,
  accountFamily,
  emailFamily,
  positionFamily,
  pcSignInFamily,
  presenceFamily,
  companiesFamily,
  joiningFamily,
  administratorsFamily,
  membersFamily,
  projectsFamily,
  applicationsFamily,
  waitingFamily,
  operationRecordsFamily,
  followsFamily,
  driveFamily,
  formsFamily,
  ledgersFamily,
  stockFamily,
  supplierGroupsFamily,
  inquiriesFamily,
  searchFamily,
]
