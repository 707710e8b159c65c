import { storedPlace } from './places'

/**
 * A repair order with a value in every field. The repair menu and the form gallery use it. The place of the
 * repair is far away from the phone's position.
 */
export const repairValues = {
  input_subject: '货梯三层平层不准',
  thirdPlugins_device: { businessId: 'device-102', businessName: '2 号货梯' },
  provinceCityArea_region: { label: ['四川省', '成都市', '武侯区'], value: ['510000', '510100', '510107'] },
  baiduMap_site: storedPlace('华川物流园'),
  enterprise_contractors: [{ id: 'registered-1', name: '安泰电梯维保有限公司' }],
  businessgroup_teams: [
    { groupId: 'group-1', groupName: '电梯班组' },
    { groupId: 'group-5', groupName: '外协单位' },
  ],
  board_boards: [{ boardId: 'board-urgent', boardName: '紧急抢修', defaultFlag: '0' }],
  applicationSelect_links: [
    {
      componentId: 'app-assets',
      componentName: '设备维保',
      componentType: '5',
      componentIcon: 'application-assets',
    },
    { componentId: 'homeIndex', componentName: '门户首页', componentType: '99' },
  ],
  businessobject_source: {
    id: 'visit-1',
    name: '演示年度服务方案',
    desc: '拜访客户时在现场发现。',
    type: '3',
    args: { businessId: 'visit-1', menuId: 'menu-visit' },
  },
}
