import { address } from '@/common/http/address'
import type { LauncherGroup } from '../launcher'

interface Menu {
  kind: 'notice' | 'policy'
  title: string
  route: string
}

const NOTICES: Menu = { kind: 'notice', title: '通知公告', route: 'circular' }
const POLICIES: Menu = { kind: 'policy', title: '政策法规', route: 'regulation' }

const list = ({ kind, title, route }: Menu) =>
  address`/quorixMobile/${kind}list/mobile/${title}/${route}/${`menu-${route}`}/haveToken`

const detail = ({ kind, title, route }: Menu, number: number) =>
  address`/quorixMobile/${kind}detail/mobile/${route}/${title}/${`menu-${route}`}/${`publish-${route}-${number}`}/haveToken`

export default {
  title: '通知与政策',
  subject: 'records',
  order: 8,
  entries: [
    { name: '发布的通知', icon: 'bullhorn-o', path: list(NOTICES) },
    { name: '通知原文', icon: 'description-o', path: detail(NOTICES, 1) },
    { name: '政策法规', icon: 'records-o', path: list(POLICIES) },
    { name: '政策原文', icon: 'orders-o', path: detail(POLICIES, 3) },
    {
      name: '没有通知',
      icon: 'comment-o',
      path: list({ kind: 'notice', title: '拜访记录', route: 'visit' }),
    },
  ],
} satisfies LauncherGroup
