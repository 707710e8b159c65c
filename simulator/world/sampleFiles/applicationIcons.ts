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
  'application-orders': icon('#12a5b8', 'M15 12h18v24H15zM20 19h8M20 25h8M20 31h4'),
  'application-tasks': icon('#12a5b8', 'M13 13h22v22H13zM19 24l4 4 7-8'),
  'application-news': icon('#2f7cf6', 'M13 13h22v22H13zM19 20h10M19 27h6'),
  'application-notice': icon('#f08c2e', 'M13 21v7h6l11 6V14l-11 7zM35 21v6'),
  'application-service': icon('#1fa971', 'M13 14h22v16H24l-6 5v-5h-5zM19 22h10'),
  'application-scan': icon('#7a5af0', 'M13 19v-6h6M29 13h6v6M35 29v6h-6M19 35h-6v-6M17 24h14'),
}
