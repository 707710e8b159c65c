// Apart from the designer itself, because phones draw the same nodes and need none of its code.
import { inject, provide, type InjectionKey } from 'vue'
import type { Designer } from './useDesigner'

const designerKey: InjectionKey<Designer> = Symbol('sceneDesigner')

export const provideDesigner = (designer: Designer) => provide(designerKey, designer)

/** None in a viewer. */
export const useNearDesigner = () => inject(designerKey, undefined)
