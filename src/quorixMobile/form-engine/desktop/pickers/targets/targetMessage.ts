import { onBeforeUnmount, onMounted } from 'vue'
import { readJsonRecord } from '@/common/json'
import { $openRelation } from '@/quorixMobile/foundation/relations/openRelation'
import { textOf } from '../../../shared/storedValue'

const COMMAND = 'openTargetById'

/** Asks the page to open a target. A page that shows the form in a frame of its own may listen too. */
export const askForTarget = (targetId: string) =>
  // Pages from the file system have no origin that could be named.
  window.postMessage({ cmd: COMMAND, params: { targetId, success: true } }, '*')

function onMessage({ source, data }: MessageEvent) {
  // Any window can write to ours.
  if (source !== window) return
  const { cmd, params } = readJsonRecord(data) ?? {}
  const id = cmd === COMMAND ? textOf(readJsonRecord(params)?.targetId) : ''
  if (id) $openRelation.open(undefined, { id, type: '2' })
}

let forms = 0

/** Opens the targets that are asked for while a desktop form is on the page: once, however many forms there are. */
export function useTargetMessages() {
  onMounted(() => {
    if (forms++ === 0) addEventListener('message', onMessage)
  })
  onBeforeUnmount(() => {
    if (--forms === 0) removeEventListener('message', onMessage)
  })
}
