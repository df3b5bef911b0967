/** An id that nobody guesses. Phones on a building site may reach the app by plain http, where `randomUUID` is missing. */
export const randomId = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join(
    '',
  )
