import type { ApprovalStatus } from '../../../../src/service/types/approvalFlow'
import type { ApproverType, FlowSection } from '../../../../src/service/types/approvalRule'

/**
 * The way of anything that people decide on, step by step. Nothing here knows what that is. A flow is a plain value,
 * which its owner stores as JSON; decide.ts makes the next one of it. Which step is under way is never stored: it is
 * the first that hasn't passed.
 */
export interface Flow {
  /** 0 under way, 1 passed, 2 rejected, 6 withdrawn. */
  status: 0 | 1 | 2 | 6
  steps: Step[]
}

export interface Step {
  /** Within its flow. */
  id: number
  /** 0 decides, 1 receives a copy and holds nothing up. */
  type: 0 | 1
  name: string
  from_type: FlowSection
  /** 1 for one that an approver has added. */
  add_type: 0 | 1
  approver_type: ApproverType
  people: Person[]
  /** Somebody has sent the flow back since. It stays as it was, and a later step asks the same people again. */
  isPast?: true
}

export interface Person {
  /** NOBODY agrees by itself. */
  user_id: number
  /** 0 hasn't decided, 1 agreed, 2 rejected, 3 handed over, 4 added approvers, 5 returned. */
  status: 0 | 1 | 2 | 3 | 4 | 5
  /** When, in Unix seconds; 0 before. */
  at: number
  remark: string
  file: string
  /** The approvers added decide 1 before, 2 after this one. */
  add_examine_type: 0 | 1 | 2
  /** Who decides instead: the first of them does. */
  child: Person[]
}

export const NOBODY = 0

export const personOf = (user_id: number): Person => ({
  user_id,
  status: 0,
  at: 0,
  remark: '',
  file: '',
  add_examine_type: 0,
  child: [],
})

/** Before he decides once more. What he has handed over stays with those who took it. */
export const askedAnew = ({ user_id, status, at, child }: Person): Person => ({
  ...personOf(user_id),
  ...(status === 3 && { status, at, child: child.map(askedAnew) }),
})

/** Those with whom a person's decision lies now. */
export const deciders = (person: Person): Person[] =>
  person.child.length ? person.child.flatMap(deciders) : [person]

export const hasAgreed = (person: Person): boolean =>
  deciders(person).some(
    ({ status, add_examine_type }) => status === 1 || (status === 4 && add_examine_type === 2),
  )

function hasPassed({ type, approver_type, people }: Step): boolean {
  if (type === 1) return true
  return approver_type === 0 ? people.some(hasAgreed) : people.every(hasAgreed)
}

/** The place of the first step that hasn't passed; the number of steps when all have. */
export function placeOf({ steps }: Flow): number {
  const place = steps.findIndex((step) => !step.isPast && !hasPassed(step))
  return place < 0 ? steps.length : place
}

/** The step under way; undefined once the flow has ended. */
export const currentStep = (flow: Flow): Step | undefined =>
  flow.status === 0 ? flow.steps[placeOf(flow)] : undefined

/** Whose decision is due. */
export function duePeople(flow: Flow): Person[] {
  const step = currentStep(flow)
  const open = step?.people.filter((person) => !hasAgreed(person)) ?? []
  return (step?.approver_type === 2 ? open.slice(0, 1) : open).flatMap(deciders)
}

export const waitsFor = (flow: Flow): number[] => usersIn(duePeople(flow))

/** Who has received a copy so far. */
export const copiedTo = (flow: Flow): number[] =>
  usersIn(
    flow.steps
      .slice(0, placeOf(flow))
      .filter(({ type }) => type === 1)
      .flatMap(({ people }) => people),
  )

const usersIn = (people: Person[]) => [...new Set(people.map(({ user_id }) => user_id))].filter(Boolean)

/** How a step stands, as people read it; undefined for one that hasn't been reached. */
export function stateOf(flow: Flow, step: Step): ApprovalStatus | undefined {
  const place = flow.steps.indexOf(step)
  if (hasPassed(step)) return place < placeOf(flow) ? 1 : undefined
  if (place === placeOf(flow)) return flow.status
  // It has been reached before: an approver put another step before it, or sent the flow back.
  const left = step.people.flatMap(deciders).find(({ status }) => status === 4 || status === 5)
  return left?.status
}
