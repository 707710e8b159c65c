// The videos and maps that the style samples share.
import type { ItemOptions, StyleWidget } from '@/quorixMobile/style-view/core/types'
import { storedPlace } from '../data/places'
import { GREY, fieldToShow, text } from '../data/stylePages/customers/pieces'
import { card, fromSource, item, PAGE_RECORD } from './design'
import { INSET, dataFieldSource } from './sourceLists'

const TITLE = { fontSize: 16, fontWeight: 600, paddingTop: 12, paddingBottom: 10 }

export const video = (model: string, options: ItemOptions): StyleWidget =>
  item('video', model, {
    height: 190,
    controls: true,
    playsinline: true,
    playbackRate: [0.5, 1, 1.5, 2],
    ...options,
  })

export const guideSource = dataFieldSource('guide', 'ledger/guide')

/** A card with a title and a video with subtitles. Both are loaded from `guideSource`. */
export const guideCard = card(
  'guideCard',
  [
    item('detail_text', 'guideTitle', { ...fromSource('guide'), ...TITLE, detailText: fieldToShow('title') }),
    video('guide', {
      ...fromSource('guide'),
      remoteDataKey: 'media.url',
      remoteCoverDataKey: 'media.cover',
      borderRadius: 8,
    }),
  ],
  { ...INSET, paddingBottom: 14 },
)

/** Creates a card with a map. Without a `location`, the map shows where the device is. */
export const mapCard = (title: string, location?: object, ...notes: StyleWidget[]): StyleWidget =>
  card(
    'placeCard',
    [text('placeTitle', title, TITLE), ...notes, item('baidu_map', 'place', { height: 220, location })],
    { ...INSET, paddingBottom: 14, marginBottom: 12 },
  )

/** A map card for the page of a customer. */
export const siteCard = mapCard(
  '现场位置',
  storedPlace('滨江科技园'),
  item('detail_text', 'placeOwner', {
    ...PAGE_RECORD,
    detailText: fieldToShow('input_name', { modelName: '客户名称' }),
    fontSize: 13,
    fontColor: GREY,
    paddingBottom: 10,
  }),
)
