// The settings of the alumni archive. The archive is a tree. Its three upper levels are records of
// organisations. The people are below the third level.
import type { ModelPageConfig } from '@/quorixMobile/membership/alumniOrgans/archiveLevels'

export const archiveLevels = [
  { menuId: 'menu-alumniSchool', menuName: '学部' },
  { menuId: 'menu-alumniYear', menuName: '届别' },
  { menuId: 'menu-alumniClass', menuName: '班级' },
] as const

const [school, year, group] = archiveLevels

/** The settings of the archive page. The key is the id of the menu for which the page is opened. */
export const pageConfigs: Record<string, ModelPageConfig | undefined> = {
  'menu-alumnus': {
    modelId: 'model-alumni',
    organQueryCommand: 'archiveSchooling',
    userMenu: { menuId: 'menu-alumnus', menuName: '校友' },
    organConfig: {
      modelId: 'model-alumni',
      treeQueryCommand: 'archiveOrgans',
      treeConfig: { ...school, addFlag: false, children: { ...year, addFlag: false, children: group } },
    },
  },
}
