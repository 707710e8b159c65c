// Pages that show samples of the style gallery: cards and devices.
import deviceList from '../../styleGallery/samples/deviceList'
import devicePage from '../../styleGallery/samples/devicePage'
import inspectionPlan from '../../styleGallery/samples/inspectionPlan'
import picturePost from '../../styleGallery/samples/picturePost'
import { samplePage } from './equipment'

/**
 * The picture post adds its menu and style type after the spread, so they win over whatever
 * `samplePage` returns. The other pages are used exactly as it returns them.
 */
export default [
  samplePage('style-devices', deviceList),
  samplePage('style-device', devicePage),
  samplePage('style-inspections', inspectionPlan),
  { ...samplePage('style-picture-post', picturePost), menuId: 'menu-feed', styleType: '2' },
]
