import { createApp } from 'vue'
import HandWrittenPortal from './HandWrittenPortal.vue'

export default function prepare() {
  return (host: HTMLElement) => createApp(HandWrittenPortal).mount(host)
}
