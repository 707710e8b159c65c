import { computed, shallowReactive, shallowRef } from 'vue'
import { clone } from '@/common/clone'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { allEntries } from '../core/entries'
import type { StyleConfig, StyleDefinition, StyleModel } from '../core/types'
import type { StyleViewProps } from './types'

/**
 * Returns a copy of the page definition. Each page needs its own copy, because scripts change the options of
 * its entries, and a list of cards renders one definition many times.
 */
function ownCopy(given: StyleDefinition | null | undefined) {
  const list = clone(given?.list) ?? []
  const entries = allEntries(list)
  for (const entry of entries) entry.options = shallowReactive(entry.options ?? {})
  const config: StyleConfig = clone(given?.config) ?? {}
  return { given, list, entries, config }
}

/**
 * Removes all keys of a record. The record is not replaced, because widgets and scripts keep a reference to
 * it.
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
     * Copies the page definition if the parent has passed a new one. Otherwise the current copy is kept, with
     * the CSS classes that scripts have added.
     */
    takeDefinition() {
      if (definition.value.given !== props.data) definition.value = ownCopy(props.data)
    },
  }
}

export type PageState = ReturnType<typeof createPageState>
