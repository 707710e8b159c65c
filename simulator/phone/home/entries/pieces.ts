import type { LauncherGroup } from '../launcher'

export default {
  title: '共用部件',
  order: 90,
  entries: [],
} satisfies LauncherGroup
