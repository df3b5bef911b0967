/**
 * A mobile number as it was typed, or as the phone fills it in: "+86 138 0000 0001". Too many digits stay to be seen: without
 * its last one, a number with a slip in the middle is a stranger's.
 */
export const mobileDigits = (text: string) => text.replace(/\D/g, '').replace(/^86(?=\d{11}$)/, '')
