import { goOn } from './decide'
import { hasAgreed, NOBODY, personOf, placeOf, type Flow, type Person, type Step } from './flow'

export interface Company {
  isPresent: (userId: number) => boolean
  /** Who decides on a step where nobody is left; without them it passes by itself. */
  substitutesOn: (step: Step) => number[]
}

/** The flow without those who have left: what they have decided stands, what is still to come falls to others. */
export function withoutAbsent(flow: Flow, company: Company, at: number): Flow {
  if (flow.status !== 0) return flow
  const place = placeOf(flow)
  const steps = flow.steps.flatMap((step, index) => (index < place ? step : presentStep(step, company)))
  return goOn({ ...flow, steps }, at)
}

/** A copy for nobody is none. */
function presentStep(step: Step, company: Company): Step[] {
  if (step.type === 1) {
    const people = step.people.filter(({ user_id }) => company.isPresent(user_id))
    return people.length ? [{ ...step, people }] : []
  }
  return [{ ...step, people: decidersOn(step, company) }]
}

/** Those of a step who can decide; the last to leave is followed by the substitutes. */
export function decidersOn(step: Step, company: Company): Person[] {
  const present = step.people.flatMap((person) => whoIsLeft(person, company))
  const last = step.people.at(-1)
  if (present.length || !last) return present
  const substitutes = company.substitutesOn(step)
  return [{ ...last, child: (substitutes.length ? substitutes : [NOBODY]).map(personOf) }]
}

/** What somebody has handed over comes back to him when those who took it have left. */
function whoIsLeft(person: Person, company: Company): Person[] {
  if (hasAgreed(person)) return [person]
  const child = person.child.flatMap((successor) => whoIsLeft(successor, company))
  if (child.length) return [{ ...person, child }]
  if (!company.isPresent(person.user_id)) return []
  return [person.child.length ? personOf(person.user_id) : person]
}
