import { expect } from 'vitest'
import type { OperationName } from '../../src/service/operations'
import type { InWorkspace } from '../../src/service/types/place'
import type { CallAs } from './operationCalls'
import { startTestService } from './testService'

export interface Person {
  id: number
  token: string
  mobile: string
}

/** A service with the steps by which people found companies and project departments. */
export async function startTestCompany() {
  const service = await startTestService()
  let people = 0

  async function person(name: string): Promise<Person> {
    const mobile = String(13_700_000_000 + ++people)
    return { ...(await service.register(mobile, name)), mobile }
  }

  /** Calls that say where they are; what they send themselves holds. */
  const callsIn =
    (place: Partial<InWorkspace>): CallAs<Person> =>
    ({ token }: Person, operation: OperationName, params?: object) =>
      service.send(operation, { ...place, ...params }, token)

  const as = callsIn({})

  const position = async (who: Person) => (await as(who, 'getHomeGainId')).data

  /** What somebody has to know to find the company. */
  async function keyOf(owner: Person, company_id: number) {
    const { data } = await as(owner, 'getCompanyInfo', {
      id: company_id,
    })
    return { company_id, company_code: data.company_code, mobile: owner.mobile }
  }

  /** A company whose members have all applied and been accepted. */
  async function company(owner: Person, ...members: Person[]): Promise<number> {
    const { data } = await as(owner, 'createCompany', {
      name: '甲(乙)',
    })
    const { company_id } = data
    const key = await keyOf(owner, company_id)
    for (const member of members) {
      await as(member, 'applayJoinCompany', key)
      const pending = await as(owner, 'getCompanyapplyRecord', {
        company_id,
      })
      const { apply_id } = pending.data.data[0]!
      const accepted = await as(owner, 'agreeCompanyapply', { company_id, apply_id })
      expect(accepted).toMatchObject({ code: 1 })
    }
    return company_id
  }

  async function project(creator: Person, company_id: number, superAdmin: Person, ...admins: Person[]) {
    const { data } = await as(creator, 'createProject', {
      company_id,
      project_name: '滨江项目部',
      project_department_name: '滨江花园',
      super_admin_id: superAdmin.id,
      admin_id: admins.map(({ id }) => id).join(),
    })
    return data
  }

  /** The code for handing over a role, as the person reads it on the phone. */
  async function changeSuperCode({ mobile }: Person) {
    await service.call('getCodes', { mobile, event: 'changesuper' })
    return service.code(mobile, 'changesuper')
  }

  return {
    person,
    as,
    callsIn,
    position,
    keyOf,
    company,
    project,
    changeSuperCode,
    db: service.db,
    close: service.close,
  }
}
