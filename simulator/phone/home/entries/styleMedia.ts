import type { LauncherGroup } from '../launcher'

const page = (name: string, icon: string, styleId: string) => ({
  name,
  icon,
  path: `/quorixMobile/style/page/${styleId}`,
})

export default {
  title: '样式统计与视频',
  subject: 'portals',
  order: 6,
  entries: [
    page('设备看板', 'chart-trending-o', 'style-equipment-board'),
    page('点检指南', 'video-o', 'style-equipment-guide'),
    page('售后服务', 'service-o', 'style-service-desk'),
  ],
} satisfies LauncherGroup
