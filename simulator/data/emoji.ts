// Draws the emoji pictures: faces that are composed of eyes and a mouth, and stickers with a word.
import { repeat, svg } from '../world/sampleFiles/svg'

const line = (path: string) =>
  `<path d="${path}" fill="none" stroke="#6b4318" stroke-width="2.2" stroke-linecap="round"/>`
const shape = (path: string, fill: string) => `<path d="${path}" fill="${fill}"/>`
const dot = (x: number, y: number, radius: number, fill = '#6b4318') =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`
const bothEyes = (eye: (x: number) => string) => eye(14) + eye(26)

const eyes = {
  open: bothEyes((x) => dot(x, 16, 2.2)),
  wide: bothEyes((x) => dot(x, 15, 4.5, '#fff') + dot(x, 15, 1.6)),
  glad: bothEyes((x) => line(`M${x - 3} 17q3-5 6 0`)),
  shut: bothEyes((x) => line(`M${x - 3} 16h6`)),
  crossed: bothEyes((x) => line(`M${x - 2} 14l4 4m0-4l-4 4`)),
  stars: bothEyes((x) => shape(`M${x} 10l2 4 4 2-4 2-2 4-2-4-4-2 4-2z`, '#e5484d')),
  angry: line('M10 12l7 3M30 12l-7 3') + bothEyes((x) => dot(x, 18, 1.8)),
  pinched: line('M11 13l5 3-5 3M29 13l-5 3 5 3'),
  shades: shape('M6 13h28v3l-3 5h-7l-3-5h-2l-3 5H9l-3-5z', '#2b2f36'),
}
const mouths = {
  smile: line('M13 25q7 7 14 0'),
  laugh: shape('M11 23h18a9 9 0 0 1-18 0', '#a8402b'),
  teeth: shape('M10 23h20a10 8 0 0 1-20 0', '#fff'),
  flat: line('M15 27h10'),
  slanted: line('M15 29l10-3'),
  sad: line('M14 29q6-6 12 0'),
  round: dot(20, 28, 3.5, '#a8402b'),
  howl: shape('M12 32a8 8 0 0 1 16 0z', '#a8402b'),
}
const tears = shape('M8 19q-6 9 0 9t0-9M32 19q-6 9 0 9t0-9', '#4aa8f5')
const sweat = shape('M33 5q-7 11 0 11t0-11', '#4aa8f5')
const blush = dot(8, 23, 3, '#ff9b7a') + dot(32, 23, 3, '#ff9b7a')

const face = (...features: string[]) => dot(20, 20, 18, '#ffce47') + features.join('')

function sticker(words: string, fill: string) {
  const rows = words.split(' ')
  const size = Math.min(rows.length > 1 ? 13 : 20, 30 / Math.max(...rows.map(({ length }) => length)))
  const row = (text: string, index: number) =>
    `<text x="20" y="${20 + size * (index + 0.85 - rows.length / 2)}" font-size="${size}">${text}</text>`
  const texts = `<g fill="#fff" font-family="sans-serif" font-weight="bold" text-anchor="middle">${rows.map(row).join('')}</g>`
  return `<rect x="2" y="2" width="36" height="36" rx="10" fill="${fill}"/>${texts}`
}

const petal = (index: number) => `<g transform="rotate(${index * 72} 20 20)">${dot(20, 10, 8, '#e5484d')}</g>`
const [RED, ORANGE, GREEN, BLUE] = ['#e5484d', '#ed7b2f', '#1f9d5b', '#3478f6'] as const

const drawings = {
  ciya: face(eyes.glad, mouths.teeth),
  weixiao: face(eyes.open, mouths.smile),
  bang: sticker('棒', RED),
  yukuai: face(eyes.glad, mouths.smile, blush),
  daxiao: face(eyes.pinched, mouths.laugh),
  xiaoku: face(eyes.glad, mouths.laugh, tears),
  xianmu: face(eyes.stars, mouths.laugh),
  deyi: face(eyes.shades, mouths.smile),
  geili: sticker('给力', ORANGE),
  lihai: sticker('厉害', RED),
  xiaohonghua: repeat(5, petal) + dot(20, 20, 5, '#ffce47'),
  guzhang: sticker('鼓掌', ORANGE),
  jixunuli: sticker('继续 努力', BLUE),
  fadai: face(eyes.wide, mouths.flat),
  jingya: face(eyes.open, mouths.round),
  jiayou: sticker('加油', RED),
  mihuo: face(eyes.wide, mouths.slanted),
  shaxiao: face(eyes.open, mouths.laugh, blush),
  ganga: face(eyes.open, mouths.teeth, sweat),
  zhichi: sticker('支持', GREEN),
  xiexie: sticker('谢谢', ORANGE),
  wotongyi: sticker('我 同意', GREEN),
  ok: sticker('OK', GREEN),
  xinkula: sticker('辛苦 啦', ORANGE),
  shoudao: sticker('收到', BLUE),
  buxing: sticker('不行', '#6b717a'),
  daku: face(eyes.pinched, mouths.howl, tears),
  dama: face(eyes.angry, mouths.howl),
  liulei: face(eyes.shut, mouths.sad, tears),
  piezui: face(eyes.open, mouths.sad),
  shengqi: face(eyes.angry, mouths.sad, blush),
  wuyu: face(eyes.shut, mouths.flat, sweat),
  yun: face(eyes.crossed, mouths.slanted),
  zhenjing: face(eyes.wide, mouths.round),
  zhuakuang: face(eyes.pinched, mouths.howl, sweat),
}

/**
 * The pictures by file name. They are SVG drawings although their names end in ".png". Web views display them
 * anyway, because they only check the content type of the response.
 */
export const emojiPictures = new Map(
  Object.entries(drawings).map(([name, shapes]) => [`emoji-${name}.png`, svg(40, 40, shapes)]),
)
