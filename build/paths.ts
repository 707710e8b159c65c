import { fileURLToPath } from 'node:url'

/**
 * Returns the absolute path of a file or folder of the repository. `relative` is its path from the root
 * folder.
 */
export const fromRoot = (relative: string) => fileURLToPath(new URL(`../${relative}`, import.meta.url))

export const aliases = {
  '@': fromRoot('src'),
  '@simulator': fromRoot('simulator'),
  '@testing': fromRoot('testing'),
}
