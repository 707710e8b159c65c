import { computed, ref, shallowRef } from 'vue'
import type { LoadedList } from '../../use/loadedList'
import type { LevelEntry, LevelUnder } from './useLevels'

interface Step<Entry> {
  level: LoadedList<Entry>
  chosen?: Entry
}

/**
 * Keeps the entries that the user selects in a list of choices with several levels, such as a province and
 * then a city. `onStep` is called for each selected entry, with the entries selected so far. `isEnd` is true
 * if the entry has no level below it.
 */
export function useLevelWalk<Entry extends LevelEntry>(
  levelUnder: LevelUnder<Entry>,
  onStep: (path: Entry[], isEnd: boolean) => void,
) {
  const steps = shallowRef<Step<Entry>[]>([{ level: levelUnder() }])
  const depth = ref(0)
  const step = computed(() => steps.value[depth.value] as Step<Entry>)

  function choose(entry: Entry) {
    const walked = [...steps.value.slice(0, depth.value), { ...step.value, chosen: entry }]
    steps.value = entry.leaf ? walked : [...walked, { level: levelUnder(entry) }]
    if (!entry.leaf) depth.value++
    const path = walked.flatMap(({ chosen }) => chosen ?? [])
    onStep(path, Boolean(entry.leaf))
  }

  return { steps, depth, step, choose }
}
