import { svg } from './svg'

const icon = (color: string, strokes: string) =>
  svg(
    48,
    48,
    `<rect width="48" height="48" rx="10" fill="${color}"/><path d="${strokes}" fill="none" stroke="#fff" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"/>`,
  )

export const applicationIcons = {
  'application-sales': icon('#2f7cf6', 'M12 33l8-9 6 5 10-13M29 16h7v7'),
  'application-office': icon('#f08c2e', 'M12 19h24v16H12zM19 19v-5h10v5M12 26h24'),
  'application-people': icon('#1fa971', 'M24 12a6 6 0 1 0 .1 0M13 36q11-14 22 0'),
  'application-assets': icon('#7a5af0', 'M24 11l11 6v14l-11 6-11-6V17zM24 20a4 4 0 1 0 .1 0'),
  'application-finance': icon('#e5534b', 'M17 13l7 10 7-10M24 23v13M17 24h14M17 30h14'),
}
