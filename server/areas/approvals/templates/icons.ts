/**
 * Builds the picture paths for templates from one list of names, which also limits what iconOf
 * accepts, so a new name extends both.
 */
const pictures = [
  'general',
  'contract',
  'seal',
  'document',
  'car',
  'trip',
  'outing',
  'expense',
  'payment',
  'invoice',
  'wage',
  'loan',
  'leave',
  'overtime',
  'attendance',
  'recruit',
  'transfer',
  'resign',
  'purchase',
  'materials',
  'issue',
  'repair',
  'machine',
] as const

export const iconOf = (picture: (typeof pictures)[number]): string =>
  `/static/approve/template/${picture}.png`

/** The pictures that a template can take. */
export const icons = pictures.map(iconOf)
