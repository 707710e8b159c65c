import { firstRecordOptions, item, recordsOptions } from '@simulator/styleGallery/design'
import { eventually, see } from '@testing/screen'
import { openStylePage } from '@testing/stylePage'
import { expect, test } from 'vitest'
import type { ItemOptions } from '../../core/types'

const field = (model: string) => ({ type: '1', model })
const link = { type: '2', staticUrl: 'https://a.test' }
const opensLink = ['toOutUrl', { url: 'https://a.test', params: {} }]
const cells = () => [...document.querySelectorAll<HTMLElement>('.wq-carousel__cell')]
const seeCells = (count: number) => eventually(() => expect(cells()).toHaveLength(count))

const carousel = (options: ItemOptions) => [
  item('shuffling', 'banner', {
    fieldA: field('imageupload_cover'),
    showDetails: true,
    detailsLinkType: '2',
    ...options,
  }),
]

test('each page of the carousel shows several pictures, in the order of their records', async () => {
  const captions = { unitShowOtherText: true, fieldOther: field('input_title') }
  const page = await openStylePage(
    carousel({ ...recordsOptions('menu-news', 'news', 7), shufflingNum: 3, ...captions }),
  )
  await see('年度客户大会')
  const pages = [...document.querySelectorAll('.van-swipe-item')]
  expect(pages.map((one) => one.querySelectorAll('img').length)).toEqual([3, 3, 1])

  cells()[4]?.click()
  expect(page.callbacks).toMatchObject([['toBusinessDetails', { businessId: 'news-5' }]])
})

test('a carousel only loads the pictures beside the visible one', async () => {
  await openStylePage(carousel(recordsOptions('menu-news', 'news', 7)))
  await seeCells(3)
})

test('a tap on a picture in the carousel opens its link or enlarges the picture', async () => {
  const fileData = [
    { fileId: 'a', ...link, previewImage: true },
    { fileId: 'b', ...link },
  ]
  const page = await openStylePage(carousel({ initDataType: '1', fileData }))
  for (const cell of cells()) cell.click()
  expect(page.callbacks).toEqual([opensLink])
  await eventually(() => expect(document.querySelector('.van-image-preview')).not.toBeNull())
})

test('the carousel shows its default pictures if there are no records', async () => {
  const none = recordsOptions('menu-vacancy', 'vacancy', 3)
  const page = await openStylePage([
    ...carousel({ ...none, defFileData: [{ fileId: 'a', ...link }] }),
    item('shuffling', 'bare', none),
  ])
  await seeCells(1)
  cells()[0]?.click()
  expect(page.callbacks).toEqual([opensLink])
  expect(document.querySelectorAll('.wq-carousel')).toHaveLength(1)
})

test.each([
  [true, 1],
  [false, 3],
])(
  'the carousel shows sample pictures only in the page designer (live page: %s, pictures: %d)',
  async (preview, count) => {
    await openStylePage(carousel({ ...firstRecordOptions('menu-news', 'news'), initDataType: '5' }), {
      preview,
    })
    await seeCells(count)
  },
)
