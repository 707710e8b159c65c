import { address } from '@/common/http/address'

export type PublicationKind = 'notice' | 'policy'

/**
 * The differences between notices and policies. (The rows of their lists differ, too. Each kind has its own
 * component for them.)
 */
export const publicationKinds: Record<
  PublicationKind,
  {
    /** The parameters that the request for the list needs besides the keyword. */
    query: { bulletinTitle?: string }
    waitText: string
    /**
     * If true, the detail page shows the publisher and the time above the title. If false, it shows them
     * below the title.
     */
    isSourceFirst: boolean
  }
> = {
  notice: { query: { bulletinTitle: '' }, waitText: '请稍等...', isSourceFirst: true },
  policy: { query: {}, waitText: '加载中...', isSourceFirst: false },
}

/** The menu whose records are displayed as notices or policies. All values come from the route. */
export interface PublicationMenu {
  kind: PublicationKind
  titleName: string
  instantRoute: string
  menuId: string
}

/**
 * This part of the address tells the detail page that it was opened from the list. The back arrow of the
 * detail page then returns to the list.
 */
export const OPENED_BY_LIST = 'h5detail'

export const listAddress = ({ kind, titleName, instantRoute, menuId }: PublicationMenu): string =>
  address`/${kind}list/mobile/${titleName}/${instantRoute}/${menuId}/haveToken`

export const detailAddress = (
  { kind, titleName, instantRoute, menuId }: PublicationMenu,
  publishId: string,
): string =>
  address`/${kind}detail/mobile/${OPENED_BY_LIST}/${instantRoute}/${titleName}/${menuId}/${publishId}/haveToken`
