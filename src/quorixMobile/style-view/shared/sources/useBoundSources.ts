import { useStyleView } from '../../runtime/inject'
import { listOf } from '../../runtime/items'
import type { ActionTips, Names } from '../../runtime/types'

export interface BoundSourceOptions {
  bindDataSource?: { dataSource?: Names; tip?: ActionTips; afterDataSource?: Names }
}

/** Gives what sends the data sources that a widget acts on. In the designer's canvas it sends nothing. */
export function useBoundSources(owner: { widget: { options: BoundSourceOptions }; preview?: boolean }) {
  const page = useStyleView()

  return (values: object = {}) => {
    if (!owner.preview) return
    const { dataSource, tip, afterDataSource } = owner.widget.options.bindDataSource ?? {}
    for (const key of listOf(dataSource))
      if (key) void page.callSendRequest(key, values, tip, afterDataSource)
  }
}
