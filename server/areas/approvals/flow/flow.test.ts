/*
 * Plays whole flows through start and decide, checking after each decision whom the flow waits for
 * and at the end how it stands. The table of runs covers the ways of deciding, handing over,
 * adding approvers and sending back; further tests cover refusals, the state of single steps and
 * the remarks that are kept. Each decision returns a new flow, so one flow can serve as the
 * beginning of several cases.
 */
import { describe, expect, it } from 'vitest'
import { decide, earlierSteps, start, withdraw, type Decision } from './decide'
import { copiedTo, NOBODY, personOf, stateOf, waitsFor, type Flow, type Step } from './flow'

const [an, bo, chen, deng] = [1, 2, 3, 4]
/**
 * One agreement is enough, all have to agree in any order, or all are asked one after the other.
 */
const ANY = 0
const ALL = 1
const IN_TURN = 2

const step = (approver_type: Step['approver_type'], ...people: number[]) => ({
  type: 0 as const,
  name: '',
  from_type: 0 as const,
  approver_type,
  people: people.map(personOf),
})
const copy = (...people: number[]) => ({ ...step(ANY, ...people), type: 1 as const })

const agree: Decision = { status: 1 }
const reject: Decision = { status: 2 }
const handOver = (...people: number[]): Decision => ({ status: 3, people })
/**
 * With 1 the added people decide first and the one who added them is asked again; with 2 they
 * follow him, and adding counts as his agreement. All of those added have to agree.
 */
const add = (add_examine_type: 1 | 2, ...people: number[]): Decision => ({
  status: 4,
  people,
  add_examine_type,
  approver_type: ALL,
})
/**
 * Takes the id of a step, not of a person. Steps are numbered from 1 as they are set out, and
 * repeated or added ones get the next free number.
 */
const sendBack = (to: number): Decision => ({ status: 5, step: to })

interface Run {
  what: string
  steps: ReturnType<typeof step | typeof copy>[]
  /** Who decides what, and whom the flow waits for then. */
  moves: [who: number, decision: Decision, waits: number[]][]
  /**
   * 0 while the flow still waits for somebody, 1 when it has passed, 2 when it was rejected.
   */
  status: Flow['status']
  copies?: number[]
  /** How many steps there are in the end. */
  length?: number
}

/**
 * In the last run, sendBack(1) repeats all four steps as 5 to 8. Then sendBack(5) repeats only 5
 * and 6, which had been decided again, as 9 and 10 and puts them ahead of 7 and 8. That makes 4 +
 * 4 + 2 = 10 steps.
 */
const runs: Run[] = [
  {
    what: 'one agreement is enough where one decides for all',
    steps: [step(ANY, an, bo), step(ANY, chen)],
    moves: [
      [bo, agree, [chen]],
      [chen, agree, []],
    ],
    status: 1,
  },
  {
    what: 'all have to agree, in any order',
    steps: [step(ALL, an, bo)],
    moves: [
      [bo, agree, [an]],
      [an, agree, []],
    ],
    status: 1,
  },
  {
    what: 'one is asked after the other, and a rejection ends it',
    steps: [step(IN_TURN, an, bo, chen)],
    moves: [
      [an, agree, [bo]],
      [bo, reject, []],
    ],
    status: 2,
  },
  {
    what: 'copies go out when they are reached and hold nothing up',
    steps: [copy(deng), step(ANY, an), copy(bo), step(ANY, chen), copy(an)],
    moves: [[an, agree, [chen]]],
    status: 0,
    copies: [deng, bo],
  },
  {
    what: 'a step without people passes by itself, also the last',
    steps: [step(ANY, NOBODY), step(ANY, an), step(ALL, NOBODY)],
    moves: [[an, agree, []]],
    status: 1,
  },
  {
    what: 'whoever takes a decision over can hand it on',
    steps: [step(ALL, an, bo)],
    moves: [
      [an, handOver(chen), [chen, bo]],
      [chen, handOver(deng), [deng, bo]],
      [deng, agree, [bo]],
      [bo, agree, []],
    ],
    status: 1,
  },
  {
    what: 'of several who take over, the first decides',
    steps: [step(ALL, an)],
    moves: [
      [an, handOver(bo, chen), [bo, chen]],
      [chen, agree, []],
    ],
    status: 1,
  },
  {
    what: 'an approver added before decides first, then the one who added',
    steps: [step(ALL, an, bo)],
    moves: [
      [an, agree, [bo]],
      [bo, add(1, chen), [chen]],
      [chen, agree, [bo]],
      [bo, agree, []],
    ],
    status: 1,
  },
  {
    what: 'adding approvers after oneself is an agreement',
    steps: [step(ANY, an), step(ANY, bo)],
    moves: [
      [an, add(2, chen, deng), [chen, deng]],
      [chen, agree, [deng]],
      [deng, agree, [bo]],
    ],
    status: 0,
  },
  {
    what: 'sent back, a step and all after it decide again',
    steps: [step(ANY, an), step(ALL, bo, chen), step(ANY, deng)],
    moves: [
      [an, agree, [bo, chen]],
      [bo, agree, [chen]],
      [chen, agree, [deng]],
      [deng, sendBack(2), [bo, chen]],
      [chen, agree, [bo]],
      [bo, agree, [deng]],
      [deng, agree, []],
    ],
    status: 1,
  },
  {
    what: 'sent back, what was handed over comes to whoever took it, also after a second time',
    steps: [step(ANY, an), step(ANY, bo), step(ANY, an), step(ANY, deng)],
    moves: [
      [an, agree, [bo]],
      [bo, agree, [an]],
      [an, handOver(chen), [chen]],
      [chen, agree, [deng]],
      [deng, sendBack(1), [an]],
      [an, agree, [bo]],
      [bo, sendBack(5), [an]],
      [an, agree, [bo]],
      [bo, agree, [chen]],
      [chen, agree, [deng]],
      [deng, agree, []],
    ],
    status: 1,
    // The second time, only those who had decided again.
    length: 10,
  },
]

describe('a flow', () => {
  it.each(runs)('$what', ({ steps, moves, status, copies, length }) => {
    let flow = start(steps, 1)
    for (const [who, decision, waits] of moves) {
      flow = decide(flow, who, decision, 2)
      // The order counts: when an hands over to chen, chen takes his place ahead of bo, as [chen,
      // bo].
      expect(waitsFor(flow)).toEqual(waits)
    }
    expect(flow.status).toBe(status)
    if (copies) expect(copiedTo(flow)).toEqual(copies)
    if (length) expect(flow.steps).toHaveLength(length)
  })

  // Shared by all the refusals below, which works because decide clones it and withdraw returns a
  // new object.
  const begun = start([step(IN_TURN, an, bo), step(ANY, chen)], 1)

  // The message can be a part of the whole one. Step 2 is refused as a target because an decides
  // on step 1, which has no earlier step.
  it.each<[what: string, flow: Flow, who: number, decision: Decision, msg: string]>([
    ['somebody whose turn comes later', begun, bo, agree, '已流转'],
    ['a second decision', decide(begun, an, agree, 2), an, agree, '已流转'],
    ['a decision after the withdrawal', withdraw(begun), an, agree, '已流转'],
    ['handing over to nobody', begun, an, handOver(), '请选择转审人'],
    ['handing over to oneself', begun, an, handOver(an), '请选择转审人'],
    ['adding nobody', begun, an, add(1), '请选择加签审批人'],
    ['sending back to a later step', begun, an, sendBack(2), '请先选择退回人'],
  ])('refuses %s', (_, flow, who, decision, msg) => {
    expect(() => decide(flow, who, decision, 3)).toThrow(msg)
  })

  it('tells how each step stands', () => {
    const states = (flow: Flow) => flow.steps.map((each) => stateOf(flow, each))
    let flow = start([step(ANY, an), copy(deng), step(ANY, bo), copy(deng)], 1)
    expect(states(flow)).toEqual([0, undefined, undefined, undefined])
    flow = decide(flow, an, agree, 2)
    // The copy to deng has been passed as well, but nobody decides there, so the flow can't go
    // back to it.
    expect(earlierSteps(flow).map(({ id }) => id)).toEqual([1])
    // The step for chen comes in before bo's: chen is due with 0, bo's step shows 4, and the last
    // copy isn't reached.
    expect(states(decide(flow, bo, add(1, chen), 3))).toEqual([1, 1, 0, 4, undefined])
    // Steps 1 and 3 are repeated behind bo's, the copy between them isn't: four steps become six,
    // and the last copy stays at the end.
    expect(states(decide(flow, bo, sendBack(1), 3))).toEqual([1, 1, 5, 0, undefined, undefined])
    expect(states(decide(flow, bo, reject, 3))).toEqual([1, 1, 2, undefined])
  })

  it('keeps what people have said, whatever is decided after it', () => {
    // The remarks of one step are joined by commas, so a step of two people who have said nothing
    // gives ','.
    const said = ({ steps }: Flow) => steps.map(({ people }) => people.map(({ remark }) => remark).join())
    let flow = start([step(ANY, an), step(ALL, bo, chen)], 1)
    flow = decide(flow, an, { ...agree, remark: '甲', file: '/1' }, 2)
    flow = decide(flow, bo, { ...agree, remark: '乙' }, 2)
    flow = decide(flow, chen, { ...add(1, deng), remark: '丙' }, 2)
    // Branches off, while flow itself stays with deng still due and is carried on at the end.
    const back = decide(flow, deng, { ...sendBack(1), remark: '丁' }, 3)
    // The three decided steps keep their remarks, and their three copies begin without any.
    expect(said(back)).toEqual(['甲', '丁', '乙,丙', '', '', ','])
    expect(waitsFor(back)).toEqual([an])
    // The first three steps are past by now, so only the copy of the first one, with id 4, can be
    // gone back to.
    expect(earlierSteps(decide(back, an, agree, 4)).map(({ id }) => id)).toEqual([4])
    // After deng, chen is asked again, and his second remark goes on a new line below the one he
    // gave when adding.
    flow = decide(decide(flow, deng, agree, 3), chen, { ...agree, remark: '戊', file: '/2' }, 3)
    expect(said(flow)).toEqual(['甲', '', '乙,丙\n戊'])
  })
})
