/** Pulls down the visible list far enough to reload it. */
export function pullDown(): void {
  const track = document.querySelector('.van-pull-refresh__track')
  const touch = (type: string, clientY: number) =>
    track?.dispatchEvent(
      Object.assign(new Event(type, { bubbles: true }), { touches: [{ clientX: 0, clientY }] }),
    )
  touch('touchstart', 0)
  touch('touchmove', 200)
  touch('touchend', 200)
}
