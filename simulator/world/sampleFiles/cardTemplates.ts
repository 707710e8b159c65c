// Pictures for the templates of personal cards: the background of the card, and the preview in the list of
// templates.
import { svg } from './svg'

interface Look {
  from: string
  to: string
  ink: string
}

const looks: Look[] = [
  { from: '#1757c2', to: '#3f8cf0', ink: '#ffffff' },
  { from: '#22252d', to: '#454b5a', ink: '#f3e3c3' },
  { from: '#ffffff', to: '#eef3fb', ink: '#1f2329' },
  { from: '#0b6b5e', to: '#1f9a7c', ink: '#ffffff' },
  { from: '#8f1d2c', to: '#c4453f', ink: '#ffffff' },
  { from: '#fffaf0', to: '#f6e7cb', ink: '#5a4320' },
  { from: '#4b3a9b', to: '#7d66d9', ink: '#ffffff' },
]

const shapes = [
  (ink: string) => `<circle cx="330" cy="10" r="92" fill="${ink}" opacity=".1"/>
    <circle cx="300" cy="200" r="70" fill="${ink}" opacity=".07"/>`,
  (ink: string) => `<path d="M0 152 345 96v88H0z" fill="${ink}" opacity=".08"/>
    <path d="M0 168 345 128v56H0z" fill="${ink}" opacity=".08"/>`,
]

/** All designs, in the order in which the list of templates shows them. */
export const cardLooks = shapes.flatMap((_, shape) => looks.map((look) => ({ ...look, shape })))

/** Lets the browser stretch the picture to the size of the card. */
const stretched = (picture: string) => picture.replace('<svg ', '<svg preserveAspectRatio="none" ')

const back = ({ from, to, ink, shape }: (typeof cardLooks)[number], index: number, words = '') =>
  svg(
    345,
    184,
    `<defs><linearGradient id="g${index}" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>
    <rect width="345" height="184" fill="url(#g${index})"/>${shapes[shape]?.(ink)}${words}`,
  )

const sampleWords = (ink: string) =>
  `<g fill="${ink}" font-family="sans-serif"><text x="22" y="52" font-size="24" font-weight="600">姓名</text>
  <text x="22" y="80" font-size="14" opacity=".8">职位</text><circle cx="292" cy="54" r="27" opacity=".3"/>
  <path d="M22 118h150v6H22zm0 18h190v6H22z" opacity=".4"/></g>`

const templatePictures = Object.fromEntries(
  cardLooks.flatMap((look, index) => [
    [`card-back-${index + 1}`, stretched(back(look, index))],
    [`card-template-${index + 1}`, back(look, index, sampleWords(look.ink))],
  ]),
)

const shopSign = svg(
  345,
  200,
  `<rect width="345" height="200" fill="#f7efe2"/><path d="M0 0h345v14H0zM0 186h345v14H0z" fill="#7a3b1d"/>
  <g fill="#5a2c16" font-family="serif"><text x="28" y="76" font-size="34" font-weight="700">李强</text>
  <text x="28" y="106" font-size="15">周末木工坊 · 主理人</text><text x="28" y="152" font-size="15">138 0000 0002</text></g>
  <g fill="none" stroke="#7a3b1d" stroke-width="5" stroke-linecap="round"><path d="M244 132V76h62v56M236 76h78M256 96h38"/></g>`,
)

export const cardTemplatePictures = { ...templatePictures, 'card-picture-workshop': shopSign }
