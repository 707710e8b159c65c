import type { SceneSeed } from './drawing'

const files = import.meta.glob<{ default?: SceneSeed[] }>(['./*.ts', '!./scenes.ts'], { eager: true })

/** Returns all sample scenes. Each backend has a copy of this list, and adds the scenes that users save. */
export const scenes = (): SceneSeed[] => Object.values(files).flatMap((file) => file.default ?? [])
