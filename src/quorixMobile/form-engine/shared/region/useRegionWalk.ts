import { computed, ref, shallowRef } from 'vue'
import type { DictEntry } from '../../../foundation/api/systemApi'
import type { LoadedList } from '../loadedList'
import type { RegionLevels } from './useRegionLevels'

interface Step {
  level: LoadedList<DictEntry>
  chosen?: DictEntry
}

/** One walk from the top level down. Only a leaf ends it. */
export function useRegionWalk({ levelUnder }: RegionLevels, onLeaf: (path: DictEntry[]) => void) {
  const steps = shallowRef<Step[]>([{ level: levelUnder() }])
  const depth = ref(0)
  const step = computed(() => steps.value[depth.value] as Step)

  function choose(entry: DictEntry) {
    const walked = [...steps.value.slice(0, depth.value), { ...step.value, chosen: entry }]
    steps.value = entry.leaf ? walked : [...walked, { level: levelUnder(entry) }]
    if (entry.leaf) onLeaf(walked.flatMap(({ chosen }) => chosen ?? []))
    else depth.value++
  }

  return { steps, depth, step, choose }
}
