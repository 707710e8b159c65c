import { guideCard, guideSource, mapCard, video } from '../../styleGallery/mediaPieces'
import equipmentBoard from '../../styleGallery/samples/equipmentBoard'
import serviceDesk from '../../styleGallery/samples/serviceDesk'
import { samplePage } from './equipment'

const GREY_PAGE = { backgroundColor: '#f7f8fa' }

/**
 * Plays the video whose address is in the parameter `videoUrl`. The list of videos in `feed/unit.ts` links to
 * this page with such a parameter.
 */
const lesson = video('lesson', {
  initDataType: '6',
  dynamiDataKey: 'videoUrl',
  fluid: true,
  height: '',
  videoInit: true,
})

export default [
  samplePage('style-equipment-board', equipmentBoard),
  samplePage('style-service-desk', serviceDesk),
  samplePage('style-equipment-guide', {
    name: '点检指南',
    definition: {
      list: [guideCard, mapCard('我的位置')],
      config: { ...GREY_PAGE, dataSource: [guideSource] },
    },
  }),
  samplePage('style-lesson', { name: '培训视频', definition: { list: [lesson], config: GREY_PAGE } }),
]
