import { computed, shallowReactive, shallowRef } from 'vue'
import { clone } from '@/common/clone'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { allEntries } from '../core/entries'
import type { StyleConfig, StyleDefinition, StyleModel } from '../core/types'
import type { StyleViewProps } from './types'

/** A list of cards draws one definition many times, and scripts write into options: each view has its own copy. */
function ownCopy(given: StyleDefinition | null | undefined) {
  const list = clone(given?.list) ?? []
  const entries = allEntries(list)
  for (const entry of entries) entry.options = shallowReactive(entry.options ?? {})
  const config: StyleConfig = clone(given?.config) ?? {}
  return { given, list, entries, config }
}

/** In place, since widgets and scripts hold the record itself. */
export function empty(record: Record<string, unknown>): void {
  for (const key of Object.keys(record)) delete record[key]
}

/** What all parts of the page object share. */
export function createPageState(props: StyleViewProps) {
  const store = useAppStore()
  const definition = shallowRef(ownCopy(props.data))

  return {
    props,
    definition,
    models: shallowReactive<Record<string, StyleModel | undefined>>({}),
    businessUrl: computed(() => props.objectParam?.businessUrl || store.businessUrl),
    registryUrl: computed(() => props.objectParam?.registryUrl || store.registerCenterUrl),

    /** An unchanged definition keeps the classes that scripts have added. */
    takeDefinition() {
      if (definition.value.given !== props.data) definition.value = ownCopy(props.data)
    },
  }
}

export type PageState = ReturnType<typeof createPageState>
