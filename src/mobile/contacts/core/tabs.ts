export const tabs = [
  { name: 'card', title: '名片' },
  { name: 'enterprise', title: '单位' },
  { name: 'recent', title: '最近访问' },
  { name: 'like', title: '收藏' },
] as const

export type TabName = (typeof tabs)[number]['name']

export type MenuAction = 'backup' | 'cloud' | 'import' | 'tips'

interface MenuEntry {
  action: MenuAction
  text: string
  des: string
}

const backup: MenuEntry = { action: 'backup', text: '备份', des: '备份你的信息，一旦丢失可以修复' }
const cloud: MenuEntry = { action: 'cloud', text: '云服务', des: '选择云服务，数据存储在云上不易丢失' }
const importing = (des: string): MenuEntry => ({ action: 'import', text: '导入', des })
const tips: MenuEntry = { action: 'tips', text: '提示', des: '是否显示提示' }

const inStorage = (what: string) => `${what}存储在本地，让您的信息更加安全`

const keepItSafe = [
  '因为本地存储，换手机/终端时，会找不到信息',
  '为了防止数据丢失，您需要点击“...”，及时进行备份。',
  '或者，您也可以在“...”中找到云服务，选择将名片信息存储在云端',
]

/** For each tab: the entries of the menu in the header, and the lines of the box with tips. */
export const tabSettings: Record<TabName, { menu: MenuEntry[]; tips: string[] }> = {
  card: {
    menu: [backup, cloud, importing('导入备份文件或将通讯录中的联系人导入进来'), tips],
    tips: [inStorage('名片信息'), ...keepItSafe],
  },
  enterprise: {
    menu: [backup, cloud, importing('导入备份文件数据'), tips],
    tips: [inStorage('单位信息'), ...keepItSafe],
  },
  recent: {
    menu: [cloud, tips],
    tips: [inStorage('最近访问信息'), '因为本地存储，换手机/终端时，最近访问信息将被清空'],
  },
  like: {
    menu: [cloud, tips],
    tips: [inStorage('收藏信息'), '因为本地存储，换手机/终端时，收藏信息将被清空'],
  },
}

/** Returns whether the address book has a menu in its header. The editions VKSN and VKWD have none. */
export const hasHeaderMenu = (appKey: string | undefined) => appKey !== 'VKSN' && appKey !== 'VKWD'
