export const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ']

/** Where names stand that begin with no letter. */
export const OTHERS = '#'
