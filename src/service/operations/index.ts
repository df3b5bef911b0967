/*
 * Merges the groups of requests into one object and derives from it the types by which callers
 * name an operation. The spread is flat, so when two groups share a name the later one wins
 * silently; names have to be unique across all groups.
 */
import { account } from './account'
import { albums } from './albums'
import { applications } from './applications'
import { approvals } from './approvals'
import { companies } from './companies'
import { drive } from './drive'
import { files } from './files'
import { finance } from './finance'
import { forms } from './forms'
import { ledgers } from './ledgers'
import { libraries } from './libraries'
import { logs } from './logs'
import { materials } from './materials'
import { members } from './members'
import { messages } from './messages'
import { personal } from './personal'
import { records } from './records'
import { reminders } from './reminders'
import { reports } from './reports'
import { search } from './search'
import { tasks } from './tasks'

/** Every operation of the service by its name. */
export const operations = {
  ...account,
  ...albums,
  ...applications,
  ...approvals,
  ...companies,
  ...drive,
  ...files,
  ...finance,
  ...forms,
  ...ledgers,
  ...libraries,
  ...logs,
  ...materials,
  ...members,
  ...messages,
  ...personal,
  ...records,
  ...reminders,
  ...reports,
  ...search,
  ...tasks,
}

type Operations = typeof operations

/**
 * A union of literal names, so a misspelled or removed operation fails to compile where it is
 * used.
 */
export type OperationName = keyof Operations

/**
 * NonNullable takes undefined out of `types` before Sent and Answer index it;
 * Answer<'createCompany'> is thus { id: Id; company_id: Id }.
 */
type Types<Name extends OperationName> = NonNullable<Operations[Name]['types']>

/** What the app sends with an operation. */
export type Sent<Name extends OperationName> = Types<Name>['sent']

/** The data that the service answers. */
export type Answer<Name extends OperationName> = Types<Name>['answer']
