import { address } from '@/common/http/address'

export type PublicationKind = 'notice' | 'policy'

/** How notices and policies differ, apart from their rows. */
export const publicationKinds: Record<
  PublicationKind,
  {
    /** What the list sends besides its keyword. */
    query: { bulletinTitle?: string }
    waitText: string
    /** In the detail: publisher and time stand above the title. */
    isSourceFirst: boolean
  }
> = {
  notice: { query: { bulletinTitle: '' }, waitText: '请稍等...', isSourceFirst: true },
  policy: { query: {}, waitText: '加载中...', isSourceFirst: false },
}

/** The menu whose records are published, as the routes name it. */
export interface PublicationMenu {
  kind: PublicationKind
  titleName: string
  instantRoute: string
  menuId: string
}

/** Tells a detail that its list lies beneath it. */
export const OPENED_BY_LIST = 'h5detail'

export const listAddress = ({ kind, titleName, instantRoute, menuId }: PublicationMenu) =>
  address`/${kind}list/mobile/${titleName}/${instantRoute}/${menuId}/haveToken`

export const detailAddress = (
  { kind, titleName, instantRoute, menuId }: PublicationMenu,
  publishId: string,
) =>
  address`/${kind}detail/mobile/${OPENED_BY_LIST}/${instantRoute}/${titleName}/${menuId}/${publishId}/haveToken`
