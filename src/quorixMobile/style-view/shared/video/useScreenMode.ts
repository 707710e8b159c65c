import { computed, onScopeDispose, ref, watch, type Ref } from 'vue'
import { useBackButton } from '@/common/use/useBackButton'
import type { PlayerEvent } from './playerSettings'

/**
 * Where the player is displayed: "inline" on the page, "full" on the whole screen of the device, "page" over
 * the whole web page, "sideways" like "page" but rotated by 90 degrees.
 */
export type ScreenMode = 'inline' | 'full' | 'page' | 'sideways'

const EVENTS: Partial<Record<ScreenMode, { enter: PlayerEvent; leave: PlayerEvent }>> = {
  full: { enter: 'requestFullscreen', leave: 'exitFullscreen' },
  page: { enter: 'requestCssFullscreen', leave: 'exitCssFullscreen' },
  sideways: { enter: 'getRotateFullscreen', leave: 'exitRotateFullscreen' },
}

/**
 * Controls how much of the screen the player covers. The phone's back button returns the player to its place
 * on the page.
 */
export function useScreenMode(root: Readonly<Ref<HTMLElement | null>>, tell: (event: PlayerEvent) => void) {
  const mode = ref<ScreenMode>('inline')
  let hasDeviceScreen = false

  function show(wanted: ScreenMode) {
    mode.value = wanted
    if (wanted !== 'full' && hasDeviceScreen) document.exitFullscreen().catch(() => {})
  }

  // Some native apps do not allow the full screen of the device. In this case, the player still covers the
  // whole web page, which looks almost the same.
  watch(
    mode,
    (entered, left) => {
      for (const event of [EVENTS[left]?.leave, EVENTS[entered]?.enter]) if (event) tell(event)
      if (entered === 'full' && document.fullscreenEnabled) root.value?.requestFullscreen().catch(() => {})
    },
    // Must run after the player was moved to the body, because moving an element ends its full screen.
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
