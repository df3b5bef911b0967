/*
 * Moves a flow from one decision to the next. A flow is set out with numbered steps, and each
 * decision is written to the people it was due from, may add steps, and ends in goOn, which looks
 * for the next step that really waits for somebody. Rejection and withdrawal end the flow without
 * that search. Steps that were decided stay in the list when a flow is sent back, and fresh copies
 * of them are put behind.
 */
import { refuse } from '../../../core/reply'
import {
  askedAnew,
  currentStep,
  deciders,
  duePeople,
  NOBODY,
  personOf,
  placeOf,
  type Flow,
  type Person,
  type Step,
} from './flow'

export type Decision = { remark?: string; file?: string } & (
  | { status: 1 | 2 }
  | { status: 3; people: number[] }
  | { status: 4; people: number[]; add_examine_type: 1 | 2; approver_type: Step['approver_type'] }
  /** The id of an earlier step. */
  | { status: 5; step: number }
)

/** Sets out. */
export const start = (steps: Omit<Step, 'id' | 'add_type'>[], at: number): Flow =>
  goOn({ status: 0, steps: steps.map((step, place) => ({ ...step, id: place + 1, add_type: 0 })) }, at)

/** The flow after somebody's decision; refused to those who aren't asked, or no longer. */
export function decide(before: Flow, userId: number, decision: Decision, at: number): Flow {
  // The changes below are made in place, some of them before a refusal, so they go to a clone and
  // the caller's flow stays as it was.
  const flow = structuredClone(before)
  const step = currentStep(flow)
  const own = duePeople(flow).filter(({ user_id }) => user_id === userId)
  if (!step || !own.length) refuse('该审批已被处理或已流转，请刷新后查看')
  const { status, remark = '', file = '' } = decision
  for (const person of own) {
    // Whoever has added approvers before him has said something already.
    const said = { remark: joined('\n', person.remark, remark), file: joined(',', person.file, file) }
    // Whoever added approvers before him is asked a second time, so his earlier add_examine_type
    // is cleared here; a new addition sets it again below.
    Object.assign(person, { status, at, ...said, add_examine_type: 0 })
  }
  switch (decision.status) {
    case 2:
      return { ...flow, status: 2 }
    case 3: {
      const others = othersIn(decision.people, userId)
      if (!others.length) refuse('请选择转审人')
      for (const person of own) person.child = newTo(step, person, others).map(personOf)
      break
    }
    case 4: {
      const { add_examine_type, approver_type } = decision
      const others = othersIn(decision.people, userId)
      if (!others.length) refuse('请选择加签审批人')
      for (const person of own) person.add_examine_type = add_examine_type
      // With the current step at index 1, a step added before it takes index 1 and moves it to 2;
      // one added after it takes index 2.
      flow.steps.splice(flow.steps.indexOf(step) + (add_examine_type === 1 ? 0 : 1), 0, {
        id: nextStep(flow),
        type: 0,
        name: '加签审批人',
        from_type: step.from_type,
        add_type: 1,
        approver_type,
        people: others.map(personOf),
      })
      break
    }
    case 5: {
      const target = earlierSteps(flow).find(({ id }) => id === decision.step)
      if (!target) refuse('请先选择退回人')
      const isReached = ({ people }: Step) => people.flatMap(deciders).some(({ status }) => status !== 0)
      // This can lie behind the current step: one whose approver had others added before him has
      // been decided on in part and has to be repeated too.
      const end = flow.steps.findLastIndex(isReached) + 1
      const decided = flow.steps
        .slice(flow.steps.indexOf(target), end)
        .filter(({ type, isPast }) => type === 0 && !isPast)
      // With ids 1 to 4 in the flow, four repeated steps become 5 to 8; the copies are spliced in
      // only afterwards, so the base stays 5.
      const again = decided.map((each, index) => ({
        ...each,
        id: nextStep(flow) + index,
        people: each.people.map(askedAnew),
      }))
      // Marked only after copying, or the copies would be past as well.
      for (const each of decided) each.isPast = true
      flow.steps.splice(end, 0, ...again)
    }
  }
  return goOn(flow, at)
}

export function withdraw(flow: Flow): Flow {
  if (flow.status !== 0) refuse('该申请已结束，无法撤销')
  return { ...flow, status: 6 }
}

/** The steps to which it can go back: those where people have decided. */
export const earlierSteps = (flow: Flow): Step[] =>
  flow.steps
    .slice(0, placeOf(flow))
    .filter(
      ({ type, people, isPast }) =>
        type === 0 && !isPast && people.flatMap(deciders).some(({ user_id }) => user_id !== NOBODY),
    )

/** Passes the steps that wait for nobody, and the flow itself after the last. */
export function goOn(flow: Flow, at: number): Flow {
  // Agreeing for NOBODY can make the next in turn or the next step due, so it looks again until a
  // real person is due or no step is left. It writes to the people of the flow it is given.
  for (;;) {
    const step = currentStep(flow)
    if (!step) return flow.status === 0 ? { ...flow, status: 1 } : flow
    const absent = duePeople(flow).filter(({ user_id }) => user_id === NOBODY)
    if (!absent.length) return flow
    for (const person of absent) Object.assign(person, { status: 1, at })
  }
}

/** Whoever shares the decision already doesn't get it again. */
function newTo(step: Step, person: Person, others: number[]): number[] {
  // If bo and chen share a decision and chen hands it to bo and deng, only deng gets it. Others on
  // the same step who don't share it can still take it over.
  const sharing = step.people.map(deciders).find((people) => people.includes(person)) ?? []
  const found = others.filter((id) => !sharing.some(({ user_id }) => user_id === id))
  return found.length ? found : refuse('所选人员已在审批该申请，请选择其他人')
}

const othersIn = (people: number[], userId: number) => [...new Set(people)].filter((id) => id !== userId)

const joined = (sign: string, ...texts: string[]) => texts.filter(Boolean).join(sign)

/**
 * Counting the steps wouldn't do, as copies can be dropped: ids 1 and 3 would give 3 again instead
 * of 4.
 */
const nextStep = ({ steps }: Flow) => Math.max(...steps.map(({ id }) => id)) + 1
