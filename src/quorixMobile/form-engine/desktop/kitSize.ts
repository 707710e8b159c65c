const SIZES: Record<string, 'large' | 'small' | undefined> = { large: 'large', small: 'small', mini: 'small' }

/** The size that the designer chose, in the kit's words: definitions also hold those of an older kit. */
export const kitSize = (stored: unknown) => SIZES[String(stored)] ?? 'default'
