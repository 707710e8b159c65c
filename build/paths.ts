import { fileURLToPath } from 'node:url'

/** The absolute path of something in the repository. */
export const fromRoot = (relative: string) => fileURLToPath(new URL(`../${relative}`, import.meta.url))

export const aliases = {
  '@': fromRoot('src'),
  '@simulator': fromRoot('simulator'),
  '@testing': fromRoot('testing'),
}
