/** The beginning of a path that is too long for its place. */
export const shortPath = (path: string, length: number) =>
  path.length > length ? `${path.slice(0, length)}...` : path
