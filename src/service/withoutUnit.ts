/** Materials of the library are picked with their unit behind their name; here for where a quantity says it again. */
export const withoutUnit = (name: string, unit: string): string =>
  unit && name.endsWith(` ${unit}`) ? name.slice(0, -unit.length).trimEnd() : name
