import { svg } from './svg'

const picture = (color: string, strokes: string) =>
  svg(
    96,
    96,
    `<circle cx="48" cy="48" r="48" fill="${color}" opacity=".12"/><path d="${strokes}" fill="none" stroke="${color}" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>`,
  )

/** The pictures of the categories of units, and of the templates for a group's home page. */
export const categoryPictures = {
  'category-company': picture('#2f7cf6', 'M30 70V28h24v42M54 42h14v28M24 70h48M38 38h8M38 48h8M38 58h8'),
  'category-school': picture('#1fa971', 'M20 40l28-12 28 12-28 12zM32 46v14q16 10 32 0V46M76 40v16'),
  'category-government': picture(
    '#e5534b',
    'M24 70h48M28 64V46M41 64V46M55 64V46M68 64V46M24 40l24-14 24 14z',
  ),
  'category-association': picture(
    '#f08c2e',
    'M48 44a9 9 0 1 0-.1 0M28 68q20-26 40 0M28 46a6 6 0 1 0-.1 0M68 46a6 6 0 1 0-.1 0',
  ),
  'category-community': picture('#7a5af0', 'M24 48l24-20 24 20M30 44v26h36V44M42 70V56h12v14'),
  'template-brief': picture('#2f7cf6', 'M28 28h40v40H28zM36 40h24M36 50h24M36 60h12'),
  'template-board': picture('#1fa971', 'M28 28h18v18H28zM54 28h14v18H54zM28 54h14v14H28zM50 54h18v14H50z'),
  'template-lively': picture('#f08c2e', 'M28 30h40v22H28zM28 60h12M48 60h20M28 68h40'),
}
