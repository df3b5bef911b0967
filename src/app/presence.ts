/**
 * Does nothing: it takes no arguments and changes no state.
 */
export function startPresence() {}
