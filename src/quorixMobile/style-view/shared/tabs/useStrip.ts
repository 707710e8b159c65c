import { onScopeDispose, ref } from 'vue'
import * as motion from './stripMotion'

export interface StripSettings {
  additionalX: number
  reBoundExponent: number
  inertialDuration: number
}

/** A finger that has rested for longer throws nothing. */
const REST_MS = 100

/** A strip that is dragged, glides on and springs back. */
export function useStrip(settings: StripSettings, measure: () => motion.StripSize) {
  const offset = ref(0)
  /** It springs back or centres a tab; under a finger and in a glide it moves at once. */
  const isAnimated = ref(false)
  let size: motion.StripSize = { boxWidth: 0, range: 0 }
  let finger = { x: 0, time: 0 }
  let lastStep: { delta: number; ms: number } | undefined
  let frame = 0

  const stopGlide = () => cancelAnimationFrame(frame)
  onScopeDispose(stopGlide)

  /** Whether it had to. */
  function springBack(): boolean {
    const target = motion.withinRange(offset.value, size)
    isAnimated.value = target !== offset.value
    offset.value = target
    return isAnimated.value
  }

  function glideOn(glide: motion.Glide, since: number) {
    frame = requestAnimationFrame(() => {
      const now = Date.now()
      const next = motion.glided(glide, now - since, size, settings.reBoundExponent)
      offset.value = next.offset
      if (motion.hasStopped(next)) springBack()
      else glideOn(next, now)
    })
  }

  return {
    offset,
    isAnimated,

    centre(tab: HTMLElement) {
      stopGlide()
      size = measure()
      isAnimated.value = true
      offset.value = motion.centredOn({ left: tab.offsetLeft, width: tab.offsetWidth }, size)
    },

    press(touch: TouchEvent) {
      touch.stopPropagation()
      stopGlide()
      // Measured anew: the bar may have been hidden when its tabs came, or the phone turned since.
      size = measure()
      finger = { x: touch.touches[0]?.clientX ?? 0, time: touch.timeStamp }
      lastStep = undefined
    },

    drag(touch: TouchEvent) {
      const x = touch.touches[0]?.clientX
      if (size.range <= 0 || x === undefined) return
      if (touch.cancelable) touch.preventDefault()
      touch.stopPropagation()
      lastStep = { delta: x - finger.x, ms: touch.timeStamp - finger.time }
      finger = { x, time: touch.timeStamp }
      isAnimated.value = false
      offset.value = motion.dragged(offset.value, lastStep.delta, size, settings.additionalX)
    },

    release(touch: TouchEvent) {
      if (springBack() || !lastStep || touch.timeStamp - finger.time > REST_MS) return
      glideOn(motion.flicked(offset.value, lastStep, settings.inertialDuration), Date.now())
    },

    cancel: () => void springBack(),
  }
}
