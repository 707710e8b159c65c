import type { LauncherGroup } from '../launcher'

const addForm = (menu: string) => `/quorixMobile/nativeload/businessAdd/${menu}`
const page = (name: string, segments: string) => `/quorixMobile/${name}/mobile/${segments}/haveToken`
const step = (taskId: string) => `acceptance/menu-acceptance/share-acceptance/3/${taskId}`

export default {
  title: '新增业务',
  subject: 'records',
  order: 4,
  entries: [
    { name: '新增·页签', icon: 'add-o', path: addForm('menu-customer/1') },
    { name: '新增·标题栏', isMainRoad: true, icon: 'add-o', path: addForm('menu-customer/2') },
    { name: '新增·顶部页签', icon: 'add-o', path: addForm('menu-customer/3') },
    { name: '新增·无框', icon: 'add-o', path: addForm('menu-customer/4'), hasNativeBar: true },
    {
      name: '新增拜访',
      isInTour: true,
      icon: 'notes-o',
      path: addForm('menu-visit/2?businessId=customer-1'),
    },
    { name: '申请用印', icon: 'certificate', path: addForm('menu-seal/2') },
    { name: '快速新增', icon: 'flag-o', path: page('addbusiness', 'customer/menu-customer') },
    {
      name: '任务子记录',
      icon: 'cluster-o',
      path: page('businesssubcreate', 'visit/customer-1/menu-visit/share-visit/task-delivery'),
    },
    { name: '任务填单', icon: 'todo-list-o', path: page('businessdetailafter', step('task-sample')) },
    { name: '任务续填', icon: 'edit', path: page('businessdetailaftersingle', step('task-delivery')) },
    {
      name: '已下发',
      icon: 'send-gift-o',
      path: `${page('erpformdetailmore', 'customer/menu-acceptance/customer-1')}?taskId=task-delivery`,
      hasNativeBar: true,
      differs: { lostInput: 'Nothing can be saved here: the record is changed in its detail.' },
    },
  ],
} satisfies LauncherGroup
