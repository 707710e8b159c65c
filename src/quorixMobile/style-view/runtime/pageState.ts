import { computed, shallowReactive, shallowRef } from 'vue'
import { clone } from '@/common/clone'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { allEntries } from '../core/entries'
import type { StyleConfig, StyleDefinition, StyleModel } from '../core/types'
import type { StyleViewProps } from './types'

/**
 * Returns a copy of the page definition. A list of cards renders the same definition many times, and a script
 * may change the options of one card's entries. Without copies, all cards would change.
 */
function ownCopy(given: StyleDefinition | null | undefined) {
  const list = clone(given?.list) ?? []
  const entries = allEntries(list)
  for (const entry of entries) entry.options = shallowReactive(entry.options ?? {})
  const config: StyleConfig = clone(given?.config) ?? {}
  return { given, list, entries, config }
}

/**
 * Removes all keys of an object. The object must not be replaced by a new one, because widgets and scripts
 * keep a reference to it.
 */
export function empty(record: Record<string, unknown>): void {
  for (const key of Object.keys(record)) delete record[key]
}

/** Creates the state that all parts of the page object share. */
export function createPageState(props: StyleViewProps) {
  const store = useAppStore()
  const definition = shallowRef(ownCopy(props.data))

  return {
    props,
    definition,
    models: shallowReactive<Record<string, StyleModel | undefined>>({}),
    businessUrl: computed(() => props.objectParam?.businessUrl || store.businessUrl),
    registryUrl: computed(() => props.objectParam?.registryUrl || store.registerCenterUrl),

    /**
     * If the parent has passed a new page definition, copies it. Otherwise keeps the current copy, which
     * contains the CSS classes that scripts have added.
     */
    takeDefinition() {
      if (definition.value.given !== props.data) definition.value = ownCopy(props.data)
    },
  }
}

export type PageState = ReturnType<typeof createPageState>
