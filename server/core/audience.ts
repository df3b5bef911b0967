import type { Database } from './database'
import type { Call, Family, Service } from './family'
import { Params } from './params'
import { isAllowed } from './reply'

const services = new WeakMap<Database, Service>()

/** From now on, news about the records of this service reach only those who may see them. */
export const keepAudience = (service: Service): void => void services.set(service.db, service)

/** Those of them who may see a record as it stands now. One that no family keeps in sight is everybody's. */
export function audienceOf(db: Database, recordId: number, userIds: number[]): number[] {
  const service = services.get(db)
  const [first] = userIds
  if (!service || !first) return userIds
  const family = service.families.find((each) => sees(service, each, recordId, first) !== undefined)
  return family ? userIds.filter((userId) => sees(service, family, recordId, userId)) : userIds
}

/** Undefined when the record isn't one of the family. */
function sees(
  service: Service,
  { seeRecord }: Family,
  recordId: number,
  userId: number,
): boolean | undefined {
  const user = { id: userId, username: '', mobile: '' }
  const call = { service, db: service.db, params: new Params(), user } as Call
  let isKnown = true
  const mayPass = isAllowed(() => (isKnown = Boolean(seeRecord?.(call, recordId))))
  return isKnown ? mayPass : undefined
}
