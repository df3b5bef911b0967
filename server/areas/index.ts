import type { Family } from '../core/family'
import { accountFamily } from './account/account'
import { albumsFamily } from './albums'
import { administratorsFamily } from './companies/administrators'
import { approvalApplicationsFamily } from './approvals/applications'
import { approvalExportsFamily } from './approvals/applications/exports'
import { approvalRemarksFamily } from './approvals/applications/remarks'
import { approvalGroupsFamily } from './approvals/templates/groups'
import { approvalRulesFamily } from './approvals/rules'
import { approvalTemplatesFamily } from './approvals/templates'
import { applicationsFamily } from './applications/applications'
import { applicationMembersFamily } from './applications/members'
import { applicationRightsFamily } from './applications/rights'
import { applicationSettingsFamily } from './applications/settings'
import { visibilityFamily } from './applications/visibility'
import { companiesFamily } from './companies/companies'
import { driveFamily } from './drive'
import { emailFamily } from './account/email'
import { financeFamily } from './finance'
import { followsFamily } from './messages/follows'
import { messagesFamily } from './messages'
import { noticesFamily } from './messages/notices'
import { teamNewsFamily } from './messages/teamNews'
import { formsFamily } from './forms'
import { inquiriesFamily } from './materials/inquiries'
import { joiningFamily } from './companies/joining'
import { ledgersFamily } from './ledgers'
import { logsFamily } from './logs'
import { membersFamily } from './members/members'
import { departmentsFamily } from './members/departments'
import { externalContactsFamily } from './members/externalContacts'
import { externalGroupsFamily } from './members/externalGroups'
import { groupsFamily } from './members/groups'
import { tasksFamily } from './tasks'
import { teamsFamily } from './members/teams'
import { operationRecordsFamily } from '../core/operationRecords'
import { devicesFamily } from './personal/devices'
import { downloadFamily } from './personal/download'
import { helpFamily } from './personal/help'
import { profileFamily } from './personal/profile'
import { invitationsFamily } from './personal/referral/invitations'
import { withdrawalsFamily } from './personal/referral/withdrawals'
import { releasesFamily } from './personal/releases'
import { pcSignInFamily } from './account/pcSignIn'
import { positionFamily } from './account/position'
import { presenceFamily } from './account/presence'
import { projectsFamily } from './companies/projects'
import { formPurchasesFamily } from './materials/formPurchases'
import { purchaseOrdersFamily } from './materials/orders'
import { purchaseRulesFamily } from './materials/purchaseRules'
import { reportsFamily } from './reports'
import { remindersFamily } from './reminders'
import { searchFamily } from './search/search'
import { signInFamily } from './account/signIn'
import { stockFamily } from './materials/stock'
import { storageFamily } from '../storage'
import { supplierGroupsFamily } from './libraries/supplierGroups'
import { systemFamily } from './account/system'
import { verificationFamily } from './account/verification'
import { waitingFamily } from './homes/waiting'
import { wechatFamily } from './account/wechat'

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
  profileFamily,
  devicesFamily,
  invitationsFamily,
  withdrawalsFamily,
  helpFamily,
  downloadFamily,
  releasesFamily,
  companiesFamily,
  joiningFamily,
  administratorsFamily,
  membersFamily,
  departmentsFamily,
  teamsFamily,
  groupsFamily,
  externalContactsFamily,
  externalGroupsFamily,
  projectsFamily,
  applicationsFamily,
  applicationSettingsFamily,
  applicationMembersFamily,
  applicationRightsFamily,
  visibilityFamily,
  waitingFamily,
  approvalGroupsFamily,
  approvalTemplatesFamily,
  approvalRulesFamily,
  approvalApplicationsFamily,
  approvalRemarksFamily,
  approvalExportsFamily,
  tasksFamily,
  reportsFamily,
  logsFamily,
  albumsFamily,
  remindersFamily,
  operationRecordsFamily,
  followsFamily,
  messagesFamily,
  noticesFamily,
  teamNewsFamily,
  driveFamily,
  formsFamily,
  financeFamily,
  ledgersFamily,
  stockFamily,
  purchaseRulesFamily,
  purchaseOrdersFamily,
  formPurchasesFamily,
  supplierGroupsFamily,
  inquiriesFamily,
  searchFamily,
]
