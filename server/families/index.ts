import type { Family } from '../core/family'

/** Every family of paths; a new one takes its place here and nowhere else. */
export const families: Family[] = []
