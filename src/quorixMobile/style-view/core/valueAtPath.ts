/** Returns the value at a path such as "owner.names[0]", or undefined if a part of the path is missing. */
export const valueAtPath = (start: unknown, path: string): unknown =>
  path
    .split(/[.[\]'"]+/)
    .filter(Boolean)
    .reduce((value, step) => (value as Record<string, unknown> | null | undefined)?.[step], start)
