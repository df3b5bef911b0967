import type { Id } from '../reply'

/**
 * People have three ids. Each type takes a plain number or text, as pages and the database give them, but neither of
 * the others, so that a mix-up doesn't compile.
 */
type IdOf<Kind extends string> = Id & { readonly idOf?: Kind }

/** The person. */
export type UserId = IdOf<'user'>

/** The person in a company. */
export type MemberId = IdOf<'company member'>

/** The person in a project department. */
export type ProjectMemberId = IdOf<'project member'>
