import type { Service } from '../core/family'

/** Fills an empty service with the records of one area. Later ones can rely on the earlier. */
export type Sample = (service: Service) => void | Promise<void>
