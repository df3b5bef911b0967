/*
 * Plays 500 drawn flows of up to 25 turns each, in which somebody who is due decides or somebody
 * present leaves. Before each turn an open flow has to wait for at least one person, and only for
 * people still present. Both kinds of turn end in withoutAbsent, whose result the next turn starts
 * from.
 */
import { expect, test } from 'vitest'
import { Refusal } from '../../../core/reply'
import { startDrawing } from '../../../testing/drawn'
import { withoutAbsent, type Company } from './absent'
import { decide, earlierSteps, start, type Decision } from './decide'
import { NOBODY, personOf, waitsFor, type Flow } from './flow'

const RUNS = 500
const STEPS = 25
const everybody = [1, 2, 3, 4, 5, 6]

const below = startDrawing(7)
const oneOf = <Entry>(list: Entry[]): Entry => list[below(list.length)]!
const someOf = (people: number[]) => people.filter(() => below(2))

/**
 * The first step is never a copy, since place 0 is falsy. Each step names at least one person, and
 * can name the same one twice.
 */
const anyFlow = (): Flow =>
  start(
    Array.from({ length: 1 + below(4) }, (_, place) => ({
      type: place && !below(4) ? 1 : 0,
      name: '',
      from_type: 0,
      approver_type: oneOf([0, 1, 2]),
      people: [oneOf(everybody), ...someOf(everybody)].map(personOf),
    })),
    1,
  )

function anyDecision(flow: Flow, people: number[]): Decision {
  const back = earlierSteps(flow)
  return oneOf<Decision>([
    { status: 1 },
    { status: 3, people },
    { status: 4, people, add_examine_type: oneOf([1, 2]), approver_type: oneOf([0, 1, 2]) },
    ...(back.length ? [{ status: 5 as const, step: oneOf(back).id }] : []),
  ])
}

/** What isn't possible changes nothing. */
function decided(flow: Flow, userId: number, decision: Decision): Flow {
  try {
    return decide(flow, userId, decision, 2)
  } catch (error) {
    // A drawn decision can be refused, such as handing over to an empty list; other errors fail
    // the test.
    if (error instanceof Refusal) return flow
    throw error
  }
}

test('whatever people decide and whoever leaves, a flow waits for somebody who is there', () => {
  for (let run = 0; run < RUNS; run++) {
    let present = everybody
    const substitutes = below(3)
    const company: Company = {
      isPresent: (userId) => userId === NOBODY || present.includes(userId),
      substitutesOn: () => present.slice(0, substitutes),
    }
    let flow = anyFlow()
    for (let step = 0; step < STEPS && flow.status === 0; step++) {
      const due = waitsFor(flow)
      expect(due).not.toEqual([])
      expect(present).toEqual(expect.arrayContaining(due))
      // People leave only while more than two are there, so at least two remain to decide.
      const leaves = present.length > 2 && !below(4) && oneOf(present)
      if (leaves) present = present.filter((userId) => userId !== leaves)
      else flow = decided(flow, oneOf(due), anyDecision(flow, someOf(present)))
      // A decision needs this too: sending back asks people again who may have left since.
      flow = withoutAbsent(flow, company, 2)
    }
  }
})
