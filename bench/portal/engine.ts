import { carousel, lists, news, notices } from '@simulator/data/stylePages/portals/company'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import type { StyleDefinition } from '@/quorixMobile/style-view/core/types'
import WqspH5StyleView from '@/quorixMobile/style-view/view/WqspH5StyleView.vue'
import { styleWidgetRegistry } from '@/quorixMobile/style-view/widgets/registry'
import { records } from './records'

// Removes `componentBusinessId` from the widgets, so that they send no requests. The requests would be part
// of the measured time. Without this property, a widget shows the records that were passed to the page.
const withoutMenus = (key: string, value: unknown) => (key === 'componentBusinessId' ? undefined : value)

export default async function prepare() {
  const text = JSON.stringify({ list: [carousel, notices, news, lists] }, withoutMenus)
  const data = JSON.parse(text) as StyleDefinition
  await styleWidgetRegistry.loadWidgets(['shuffling', 'portal_news_list', 'portal_list'])
  const props = { data, preview: true, objectParam: { styleType: '1' }, businessData: records }
  return (host: HTMLElement) => createApp(WqspH5StyleView, props).use(createPinia()).mount(host)
}
