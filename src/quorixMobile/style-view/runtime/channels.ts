import { onScopeDispose } from 'vue'
import type { Paging } from '@/common/types/envelope'
import { EventBus } from '@/quorixMobile/designers-code/eventBus'
import type { Emit } from './records'
import type { StyleView } from './types'

type Channel = 'on-callback' | 'on-refresh' | 'on-reload-page'

/** Sends an event from a widget to the style page with the key `containerKey`. */
export const sendToStyleView = (containerKey: string, channel: Channel, ...values: unknown[]): void =>
  EventBus.publish(`${channel}-${containerKey}`, ...values)

/** Handles the events that widgets send to their style page with `sendToStyleView`. */
export function listenToItems(view: StyleView, emit: Emit, retrySourceOf: (model: string) => void): void {
  const listen = (channel: Channel, handler: (...values: never[]) => void) =>
    onScopeDispose(EventBus.subscribe(`${channel}-${view.containerKey}`, handler))

  listen('on-callback', view.callBack)
  listen('on-refresh', (model: string) => {
    emit('on-refresh', model)
    void view.refresh(model)
    retrySourceOf(model)
  })
  listen('on-reload-page', (model: string, pageData: Partial<Paging>) => {
    emit('on-reload-page', model, pageData)
    void view.reloadPage(model, pageData)
  })
}
