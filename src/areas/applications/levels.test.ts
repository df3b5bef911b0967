/*
 * Pins down how lists of right codes turn into steps and back, for the two company ladders and the
 * project one. Each row feeds comma-separated codes through `codesOf`, then checks the highest
 * step, the result of a tap or the names shown.
 */
import { expect, test } from 'vitest'
import { ALL_COMPANY, ALL_PROJECT } from '@/service/rights'
import {
  codesOf,
  companyMemberSteps,
  companySteps,
  heldStep,
  pickStep,
  projectSteps,
  stepNames,
} from './levels'

/**
 * The wording chosen here is what the names test below expects as second step.
 */
const project = projectSteps('增加')

// [steps, codes held, highest step, what a tap on the second and on the last one makes of it]
test.each([
  [companySteps, '', -1, '0,1,2', '0,1,2,3,4'],
  [companySteps, '0,1,2', 1, '', '0,1,2,3,4'],
  [companySteps, '0,2', 1, '', '0,1,2,3,4'],
  [companySteps, '2,3', -1, '0,1,2', '0,1,2,3,4'],
  [companySteps, '0,1,2,3,4', 3, '0,1,2', ''],
  [companyMemberSteps, '0', 0, '0,1', '0,1,2,3,4'],
  [companyMemberSteps, '0,1', 1, '', '0,1,2,3,4'],
  [project, '2,0,3,5', 2, '2,0', '2,0,3,5,1,4'],
  [project, '2,0,3,5,1,4', 3, '2,0', ''],
])('of %j with "%s" step %i is held', (steps, codes, held, second, last) => {
  // One code of a step is enough: "0,2" holds "0,1" by its 0, then "2", so step 1. "2,3" lacks the
  // first step and gives -1.
  const codesHeld = codesOf(codes)
  expect(heldStep(codesHeld, steps)).toBe(held)
  expect(pickStep(1, codesHeld, steps).join()).toBe(second)
  expect(pickStep(steps.length - 1, codesHeld, steps).join()).toBe(last)
})

test.each([
  [companySteps, '0,2', '查看,新增'],
  [companySteps, '2,3', '新增,修改'],
  [companySteps, '1', '查看'],
  [project, '2,0', '查看,增加'],
  [project, '3', '修改'],
  [project, '', '禁止访问'],
])('%j with "%s" reads %s', (steps, codes, text) => {
  expect(stepNames(codesOf(codes), steps)).toBe(text)
})

test.each([
  [ALL_COMPANY, companySteps],
  [ALL_COMPANY, companyMemberSteps],
  [ALL_PROJECT, project],
])('of all rights, %s, none is missing in %j', (all, steps) => {
  expect(steps.flatMap(({ codes }) => codesOf(codes)).sort()).toEqual(codesOf(all).sort())
})

// `pickStep` returns a step's codes unsplit, here "2", "0" and "3,5", and `heldStep` has to find
// them all the same.
test('what a pop-up hands back reads like what the service stores', () => {
  expect(heldStep(pickStep(2, [], project), project)).toBe(2)
})
