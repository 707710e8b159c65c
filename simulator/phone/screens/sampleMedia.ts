/** Returns a drawn portrait as a PNG picture in Base64. */
export function photoBase64(): string {
  const canvas = Object.assign(document.createElement('canvas'), { width: 300, height: 400 })
  const pen = canvas.getContext('2d')!
  const ovals: [string, number, number, number, number][] = [
    ['#dfe8f3', 150, 200, 400, 400],
    ['#4a6fa5', 150, 410, 130, 130],
    ['#33302e', 150, 150, 78, 84],
    ['#f0c9a8', 150, 185, 66, 80],
    ['#33302e', 124, 178, 6, 7],
    ['#33302e', 176, 178, 6, 7],
    ['#c9776b', 150, 226, 17, 5],
  ]
  for (const [color, x, y, width, height] of ovals) {
    pen.fillStyle = color
    pen.beginPath()
    pen.ellipse(x, y, width, height, 0, 0, 2 * Math.PI)
    pen.fill()
  }
  return canvas.toDataURL().replace(/^.*,/, '')
}

/**
 * Returns a quiet tone of one second as a WAV file in Base64. The sound is mono, with 8 bits and 8,000
 * samples per second.
 */
export function voiceBase64(): string {
  const RATE = 8000
  const bytes = (count: number, value: number) =>
    String.fromCharCode(...Array.from({ length: count }, (_, index) => (value >> (8 * index)) & 255))
  const format = bytes(2, 1) + bytes(2, 1) + bytes(4, RATE) + bytes(4, RATE) + bytes(2, 1) + bytes(2, 8)
  const samples = Array.from({ length: RATE }, (_, index) => bytes(1, 128 + 16 * Math.sin(index / 3))).join(
    '',
  )
  return btoa(`RIFF${bytes(4, 36 + RATE)}WAVEfmt ${bytes(4, 16)}${format}data${bytes(4, RATE)}${samples}`)
}
