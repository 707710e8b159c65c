import { mediaAddresses } from '../../data/mediaAddresses'
import { ACCENT, GREY, pageLink } from '../../data/stylePages/customers/pieces'
import { card, column, grid, item } from '../design'
import { video } from '../mediaPieces'
import type { StyleSample } from '../samples'

const { film, framePage, cover } = mediaAddresses()
const BOX = { marginTop: 12, marginLeft: 12, marginRight: 12, borderRadius: 10 }
const LINK = { ...BOX, modelBackgroundColor: '#ffffff', fontSize: 15 }

const motto = item('vertical_title', 'motto', {
  ...BOX,
  marginRight: 0,
  height: 320,
  backgroundColor: ACCENT,
  direction: 'vertical-rl',
  titleName: '售后服务',
  titleFontSize: 22,
  titleFontColor: '#ffffff',
  contentName: '两小时响应，当天到场',
  contentFontSize: 13,
  contentFontColor: '#ffffff',
})

const offer = item('text_image', 'offer', {
  ...BOX,
  styleType: '2',
  height: 320,
  imageUrl: 'site-factory',
  textBackgroundColor: '#ffffff',
  titleName: '年度保养计划',
  titleFontSize: 16,
  contentName: '每季度上门一次，易损件到期前提醒更换。',
  contentFontSize: 13,
  contentFontColor: GREY,
  buttonContent: '查看设备',
  buttonColor: ACCENT,
  buttonFontSize: 13,
  url: pageLink('style-equipment'),
})

const links = item('bind_url', 'links', {
  ...LINK,
  modelStyleType: '1',
  modelHeight: 52,
  componentIcon: 'application-office',
  titleName: '常用入口',
  listFontSize: 14,
  urlList: [
    { name: '设备台账', componentIcon: 'application-assets', ...pageLink('style-equipment') },
    { name: '查找设备', componentIcon: 'application-scan', ...pageLink('style-equipment-search') },
  ],
})

const board = item('bind_url', 'board', {
  ...LINK,
  modelStyleType: '2',
  modelHeight: 88,
  componentIcon: 'application-service',
  componentIconWidth: 44,
  componentIconHeight: 44,
  titleName: '设备看板',
  contentName: '各车间的运行与维修情况',
  contentFontSize: 13,
  contentFontColor: GREY,
  linkContentName: '立即查看',
  rightLinkFontSize: 13,
  rightLinkFontColor: ACCENT,
  url: pageLink('style-equipment-board'),
})

export default {
  name: '售后服务',
  about: 'Links, a video with all its controls, another site’s page in a frame, and the place of a chat.',
  order: 46,
  definition: {
    list: [
      grid('head', [column([motto], { span: 7 }), column([offer], { span: 17 })]),
      links,
      board,
      video('film', {
        ...BOX,
        initDataType: '1',
        url: film,
        cover: cover('product-gear'),
        rotate: { innerRotate: true, clockwise: true },
        rotateFullscreen: true,
        download: true,
      }),
      item('iframe', 'hours', { ...BOX, url: framePage, height: 150 }),
      card('chatCard', [item('customer_service', 'chat', { minHeight: 80 })], { marginBottom: 12 }),
    ],
    config: { backgroundColor: '#f7f8fa' },
  },
} satisfies StyleSample
