import { computed, onScopeDispose, ref, watch, type Ref } from 'vue'
import { useBackButton } from '@/common/use/useBackButton'
import type { PlayerEvent } from './playerSettings'

/** "full" is the device's screen, "page" covers the web page, and "sideways" does so on its side. */
export type ScreenMode = 'inline' | 'full' | 'page' | 'sideways'

const EVENTS: Partial<Record<ScreenMode, { enter: PlayerEvent; leave: PlayerEvent }>> = {
  full: { enter: 'requestFullscreen', leave: 'exitFullscreen' },
  page: { enter: 'requestCssFullscreen', leave: 'exitCssFullscreen' },
  sideways: { enter: 'getRotateFullscreen', leave: 'exitRotateFullscreen' },
}

/** How much of the screen the player takes. The back button brings it back into its place. */
export function useScreenMode(root: Readonly<Ref<HTMLElement | null>>, tell: (event: PlayerEvent) => void) {
  const mode = ref<ScreenMode>('inline')
  let hasDeviceScreen = false

  function show(wanted: ScreenMode) {
    mode.value = wanted
    if (wanted !== 'full' && hasDeviceScreen) document.exitFullscreen().catch(() => {})
  }

  // A web view whose app grants no full screen leaves the player covering the page, which is nearly the same.
  watch(
    mode,
    (entered, left) => {
      for (const event of [EVENTS[left]?.leave, EVENTS[entered]?.enter]) if (event) tell(event)
      if (entered === 'full' && document.fullscreenEnabled) root.value?.requestFullscreen().catch(() => {})
    },
    // After it has moved to the body: moving an element ends its full screen.
    { flush: 'post' },
  )

  function followDevice() {
    const hadDeviceScreen = hasDeviceScreen
    hasDeviceScreen = document.fullscreenElement === root.value
    if (hadDeviceScreen && !hasDeviceScreen && mode.value === 'full') show('inline')
  }
  document.addEventListener('fullscreenchange', followDevice)
  onScopeDispose(() => document.removeEventListener('fullscreenchange', followDevice))

  const isCovering = computed(() => mode.value !== 'inline')
  useBackButton(isCovering, () => show('inline'))

  return { mode, isCovering, show }
}
