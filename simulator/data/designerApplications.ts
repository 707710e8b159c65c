// The applications whose menus (types of records) can be added to a diagram. Each application has modules.
// Each module lists its menus with their pictures.
import { APPLICATION_ID } from './menus/sampleMenu'

type MenuPictures = Record<string, string | undefined>

export interface DesignerApplication {
  applicationId: string
  applicationName: string
  modules: Record<string, MenuPictures>
}

export const designerApplications: DesignerApplication[] = [
  {
    applicationId: 'app-office',
    applicationName: '行政办公',
    modules: {
      日常办公: {
        'menu-seal': 'application-office',
        'menu-journal': 'application-tasks',
        'menu-handover': 'application-people',
      },
      信息发布: { 'menu-announcement': 'application-notice', 'menu-news': 'application-news' },
    },
  },
  {
    applicationId: APPLICATION_ID,
    applicationName: '客户管理',
    modules: {
      客户: {
        'menu-customer': 'application-sales',
        'menu-contact': 'application-people',
        'menu-prospect': undefined,
        'menu-area': undefined,
      },
      跟进: {
        'menu-visit': 'application-notice',
        'menu-followUp': 'application-tasks',
        'menu-work': undefined,
      },
      成交: {
        'menu-order': 'application-orders',
        'menu-product': 'application-assets',
        'menu-delivery': undefined,
        'menu-acceptance': undefined,
      },
    },
  },
  {
    applicationId: 'app-projects',
    applicationName: '项目交付',
    modules: {
      项目: { 'menu-project': 'application-tasks', 'menu-track': undefined, 'menu-milestone': undefined },
      资料: { 'menu-contract': 'application-finance', 'menu-archive-file': undefined },
    },
  },
  {
    applicationId: 'app-assets',
    applicationName: '设备维保',
    modules: { 工单: { 'menu-repair': 'application-service' }, 报表: {} },
  },
]
