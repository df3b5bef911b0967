import type { RuleNode } from './types/approvalRule'

/** Whether the applicant says who is on a node. The company's approvers for its project departments are its own matter. */
export function isOpenNode(
  { type, from_type, is_optional }: Pick<RuleNode, 'type' | 'from_type' | 'is_optional'>,
  /** Of type 2 for a project department. */
  rule: { type: 1 | 2; is_countersign_auth: number },
): boolean {
  if (type === 1) return Boolean(Number(is_optional))
  return Boolean(Number(rule.is_countersign_auth)) && !(rule.type === 2 && from_type === 0)
}

/** The people of a node by now, but for those whom the applicant has added or taken out since `before`. */
export function withChoice<Person>(
  now: Person[],
  before: string,
  chosen: Person[],
  idOf: (person: Person) => string,
): Person[] {
  const idsOf = (people: Person[]) => new Set(people.map(idOf))
  const [seen, wanted, present] = [new Set(before.split(',')), idsOf(chosen), idsOf(now)]
  // Nothing has changed but by the applicant, who also says in which order they decide.
  if ([...present].join() === before) return chosen
  return [
    ...now.filter((person) => wanted.has(idOf(person)) || !seen.has(idOf(person))),
    ...chosen.filter((person) => !seen.has(idOf(person)) && !present.has(idOf(person))),
  ]
}
