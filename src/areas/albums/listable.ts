/** Albums take addresses in lists with commas, which the name of a file may hold itself. */
export const listable = (address: string) => address.replaceAll(',', '%2C')
