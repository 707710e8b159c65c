import { onScopeDispose, ref } from 'vue'
import { VARovaru } from '@/common/bridge/VARovaru'
import { callNativeCustomKey } from '@/smallModules/nativeHelper'

function pictureOf(base64: string): Blob | undefined {
  try {
    const bytes = Uint8Array.from(atob(base64), (character) => character.charCodeAt(0))
    return new Blob([bytes], { type: 'image/png' })
  } catch {
    return undefined
  }
}

/**
 * Opens the camera of the native app, which then sends its frames to this page. `frameUrl` is the object URL
 * of the newest frame.
 */
export function useNativeCameraFrames() {
  const frameUrl = ref('')
  const askForCamera = () => callNativeCustomKey('openCamera', {})
  const releaseFrame = () => frameUrl.value && URL.revokeObjectURL(frameUrl.value)

  VARovaru.abc(({ data }) => {
    const picture = pictureOf(data)
    if (!picture) return
    releaseFrame()
    frameUrl.value = URL.createObjectURL(picture)
  })
  askForCamera()

  onScopeDispose(() => {
    // Replaces the handler by one that does nothing, because a registered handler cannot be removed.
    VARovaru.abc(() => {})
    releaseFrame()
  })

  return { frameUrl, askForCamera }
}
