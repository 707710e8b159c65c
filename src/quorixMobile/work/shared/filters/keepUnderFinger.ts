import { scrollAreaAround } from '@/common/ui/scrollArea'

/** For a tap that makes something above it grow or shrink: scrolls so that the next tap finds the same buttons. */
export function keepUnderFinger({ target }: Event): void {
  if (!(target instanceof HTMLElement)) return
  const { top } = target.getBoundingClientRect()
  requestAnimationFrame(() => {
    const area = target.isConnected ? scrollAreaAround(target) : undefined
    if (area) area.scrollTop += target.getBoundingClientRect().top - top
  })
}
