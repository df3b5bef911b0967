import type { FieldRule } from 'vant'

/** The rule of a field that has to be filled, with what it says otherwise. */
export const required = (message: string): FieldRule[] => [{ required: true, message }]
