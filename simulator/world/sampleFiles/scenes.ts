/*
 * Builds illustrations as SVG text from a few small drawing helpers. The helpers return fragments,
 * `scene` stacks the fragments on a sky and a ground, and the result is one picture per id.
 * Everything is computed once, when the module loads, and without random values, so the pictures
 * are the same on every run. Within a picture, later fragments cover earlier ones, so the order of
 * the arguments is part of the drawing.
 */
import { repeat, svg } from './svg'

const box = (x: number, y: number, width: number, height: number, color: string, radius = 0) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${color}"/>`
const disc = (x: number, y: number, radius: number, color: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${color}"/>`
const shape = (path: string, color: string) => `<path d="${path}" fill="${color}"/>`
/**
 * Without `fill="none"`, SVG would fill the area that an open path encloses.
 */
const line = (path: string, color: string, width: number) =>
  `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round"/>`

/**
 * The sky fills the whole canvas and the ground covers it from y = 240 down. Objects that stand on
 * the ground therefore end at about 240.
 */
const scene = (sky: string, ground: string, ...things: string[]) =>
  svg(400, 300, box(0, 0, 400, 300, sky) + box(0, 240, 400, 60, ground) + things.join(''))

/**
 * The wall reaches from `top` to the ground at 240, and each floor adds 26. With 5 floors, `top`
 * is 100 and the wall is 140 high.
 */
function house(x: number, width: number, floors: number, color: string) {
  const top = 230 - floors * 26
  // The number of windows in a row. A width of 78 gives floor(70 / 22) = 3. A width below 30 gives
  // 0, and then no windows are drawn.
  const across = Math.floor((width - 8) / 22)
  // Fills the rows from left to right and from the top down. With 3 windows in a row, index 4 is
  // the second window of the second row.
  const pane = (index: number) =>
    box(x + 10 + (index % across) * 22, top + 10 + Math.floor(index / across) * 26, 14, 14, '#ffffffb0')
  return box(x, top, width, 240 - top, color) + repeat(across * floors, pane)
}

const tree = (x: number) => box(x - 3, 205, 6, 42, '#8a6544') + disc(x, 195, 24, '#4fa56b')
/**
 * The dark disc is larger and sits 5 higher than the face, so its visible edge looks like hair.
 */
const person = (x: number, y: number, color: string) =>
  box(x - 17, y + 14, 34, 48, color, 14) + disc(x, y - 3, 15, '#33302e') + disc(x, y + 2, 13, '#f3cfb0')
const clothes = ['#35507a', '#c8553d', '#2f7d6b', '#e0a030', '#7a5ca5']
/**
 * The 5 must not exceed the length of `clothes`, because the index is used without a remainder.
 */
const crowd = (y: number) => repeat(5, (index) => person(70 + index * 65, y, clothes[index]!))

/**
 * In 'news-award' the remainder scatters the dots: indexes 0, 1 and 2 get the heights 25, 72 and
 * 29. In 'news-growth' each bar starts 22 higher and is 22 taller than the one before, so all bars
 * end at 240.
 */
const news = {
  'news-meeting': scene(
    '#eef2f7',
    '#cfd8e3',
    box(110, 30, 180, 105, '#fff', 6),
    line('M130 112l40-30 35 14 62-44', '#1f6fe0', 5),
    crowd(170),
    box(30, 215, 340, 34, '#b98a5a', 10),
  ),
  'news-award': scene(
    '#a52a3c',
    '#7d1d2c',
    repeat(14, (index) => disc(20 + index * 28, 25 + ((index * 47) % 90), 4, '#ffd76e')),
    line('M155 90c-45-5-35 55 10 55M245 90c45-5 35 55-10 55', '#f0b429', 9),
    shape('M150 70h100c0 70-15 95-40 105v30h25v15h-70v-15h25v-30c-25-10-40-35-40-105z', '#ffcf4d'),
    box(150, 220, 100, 28, '#40251b', 3),
  ),
  'news-growth': scene(
    '#e8f1ff',
    '#c9dcf8',
    repeat(6, (index) => box(50 + index * 52, 195 - index * 22, 36, 45 + index * 22, '#4a8cf0', 3)),
    line('M60 160l90-35 55 6 125-85m-26 0h26l-8 24', '#f08a24', 6),
  ),
  'news-outing': scene(
    '#d8eefc',
    '#8fcb8a',
    disc(330, 60, 26, '#ffe08a'),
    shape('M0 240 110 80l90 110 70-70 130 120z', '#7fa9c9'),
    shape('M110 80l28 34-28-8-22 6z', '#fff'),
    crowd(210),
  ),
}

/**
 * In 'product-gear' each bar is centred on (200, 150) and sticks out on both sides of the wheel,
 * so six bars in steps of 30 degrees make twelve teeth. The innermost disc has the colour of the
 * sky, which makes it look like a hole.
 */
const products = {
  'product-laptop': scene(
    '#f1f3f6',
    '#dde1e7',
    box(95, 80, 210, 145, '#2b3240', 9),
    box(104, 89, 192, 124, '#6aa7f5'),
    shape('M104 213l60-70 45 45 30-26 57 51z', '#2f6fce'),
    shape('M85 225h230l25 22H60z', '#aab2bf'),
  ),
  'product-chair': scene(
    '#fbf1e4',
    '#e6d3b8',
    line('M200 150v90m-52 14 52-16 52 16M146 140v35h108v-35', '#3a3f48', 8),
    box(160, 45, 80, 110, '#2f7d6b', 22),
    box(145, 168, 110, 24, '#286b5c', 12),
    disc(148, 262, 8, '#222') + disc(252, 262, 8, '#222'),
  ),
  'product-tea': scene(
    '#edf5e8',
    '#c9a87c',
    line('M105 160c-55-10-50 60 0 55M215 200c35-5 25-35 48-45', '#9b5237', 11),
    box(95, 135, 130, 112, '#b0603f', 52),
    box(130, 124, 60, 16, '#9b5237', 8) + disc(160, 118, 9, '#9b5237'),
    shape('M275 208h66c0 52-66 52-66 0z', '#fff'),
    line('M300 195q-9-13 0-24t0-24M317 195q-9-13 0-24', '#b7c7ad', 4),
  ),
  'product-gear': scene(
    '#e6ebf0',
    '#c3ccd6',
    repeat(
      6,
      (index) => `<g transform="rotate(${index * 30} 200 150)">${box(187, 55, 26, 190, '#66788c', 4)}</g>`,
    ),
    disc(200, 150, 74, '#66788c') + disc(200, 150, 50, '#8496a9') + disc(200, 150, 26, '#e6ebf0'),
  ),
}

/**
 * In 'site-campus' the tower comes after the house, so it hides the windows in the middle.
 */
const sites = {
  'site-office': scene(
    '#d6e9fb',
    '#b8c2cc',
    house(60, 78, 5, '#7d9cc0') + house(148, 100, 8, '#3f6ba3') + house(258, 78, 4, '#93aecb'),
    tree(34) + tree(366),
  ),
  'site-factory': scene(
    '#e4edf3',
    '#a9b1b8',
    box(300, 70, 26, 170, '#c8553d') + disc(322, 50, 14, '#fff') + disc(348, 34, 19, '#fff'),
    shape('M40 240V160l80-40v40l80-40v40l80-40v40h70v80z', '#5f7f9c'),
    repeat(7, (index) => box(58 + index * 40, 182, 26, 22, '#ffe9a8')),
  ),
  'site-construction': scene(
    '#fdeed8',
    '#c2a27c',
    house(50, 144, 4, '#9aa1a9'),
    line('M290 240V35M110 60h260M290 35 130 60M290 35l70 25', '#f0a020', 8),
    line('M150 60v32', '#555', 2) + box(122, 92, 56, 11, '#c8553d') + box(340, 62, 28, 22, '#666'),
    person(235, 205, '#f07820'),
  ),
  'site-campus': scene(
    '#dcf0fb',
    '#8fcb8a',
    house(70, 254, 3, '#d9825b') +
      box(168, 100, 58, 140, '#f4e3c8') +
      shape('M158 100l39-40 39 40z', '#a5452f'),
    disc(197, 130, 16, '#fff') + line('M197 120v10h8', '#444', 2) + box(184, 200, 26, 40, '#8a6544'),
    tree(36) + tree(362),
  ),
}

const school = {
  'school-library': scene(
    '#f7ecd9',
    '#c79a66',
    box(40, 30, 320, 210, '#8a6544', 6) + box(50, 40, 300, 88, '#6b4a30') + box(50, 140, 300, 88, '#6b4a30'),
    repeat(26, (index) => {
      // Gives the heights 58, 79, 72 and 65 in turn. The tallest book still fits into a shelf,
      // which is 88 high.
      const height = 58 + ((index * 7) % 4) * 7
      // The bottom edge of the shelf: the first 13 books stand on the upper one, the other 13 on
      // the lower one.
      const shelf = index < 13 ? 128 : 228
      // Subtracting the height makes all books of a shelf stand on the same edge. Steps of 3
      // through five colours use every colour before one repeats, so neighbours differ.
      return box(57 + (index % 13) * 22, shelf - height, 19, height, clothes[(index * 3) % 5]!, 2)
    }),
  ),
  'school-sports': scene(
    '#d8eefc',
    '#c8553d',
    disc(60, 55, 24, '#ffe08a') + box(0, 170, 400, 40, '#8fcb8a') + box(0, 210, 400, 40, '#c8553d'),
    line('M0 236h400M0 266h400M0 292h400', '#ffffffc0', 3),
    line('M110 50q140 50 290 0', '#667', 2),
    repeat(6, (index) =>
      shape(`M${135 + index * 44} ${60 + [0, 9, 14, 14, 10, 1][index]!}h24l-12 26z`, clothes[index % 5]!),
    ),
    crowd(185),
  ),
  'school-lab': scene(
    '#e6f5f1',
    '#9fc7bd',
    shape('M130 70h36v60l50 96q6 18-14 18H94q-20 0-14-18l50-96z', '#fff'),
    shape('M108 178h80l24 48q5 14-10 14H94q-15 0-10-14z', '#4a8cf0'),
    disc(140, 52, 7, '#8fbcf5') + disc(160, 32, 10, '#8fbcf5'),
    repeat(
      3,
      (index) =>
        box(252 + index * 32, 120, 20, 116, '#fff', 10) +
        box(255 + index * 32, 165 + index * 14, 14, 68 - index * 14, clothes[index + 1]!, 7),
    ),
    box(240, 145, 108, 9, '#8a6544') + box(240, 236, 108, 9, '#8a6544'),
  ),
}

/**
 * Calls `svg` directly, because `scene` has a fixed size of 400 by 300.
 */
const banner = svg(
  750,
  260,
  box(0, 0, 750, 260, '#dcebff') +
    disc(590, 80, 36, '#fff') +
    shape('M0 260 210 90l150 120 110-70 280 120z', '#8fbcf5'),
)

/**
 * The groups become one flat object, so an id must be unique across all of them. A later group
 * would replace an earlier picture with the same id.
 */
export const scenes = { ...news, ...products, ...sites, ...school, 'banner-visits': banner }
