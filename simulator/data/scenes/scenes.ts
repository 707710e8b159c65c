import type { SceneSeed } from './drawing'

const files = import.meta.glob<{ default?: SceneSeed[] }>(['./*.ts', '!./scenes.ts'], { eager: true })

/** Every backend's own; a scene that was saved is one of them. */
export const scenes = (): SceneSeed[] => Object.values(files).flatMap((file) => file.default ?? [])
