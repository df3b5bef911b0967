/**
 * The fields of a record as a save sends them. The service turns the two signs back; a text of the user's own that looks
 * like one of them is kept from it.
 */
export const fieldsAsText = (fields: unknown): string =>
  JSON.stringify(fields)
    .replace(/%(?=26|2B)/g, '\\u0025')
    .replaceAll('&', '%26')
    .replaceAll('+', '%2B')
