export const OTHERS = '#'

export const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ', OTHERS]
