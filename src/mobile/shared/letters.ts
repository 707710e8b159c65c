export const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ']

/** The heading for names that do not begin with a letter. */
export const OTHERS = '#'
