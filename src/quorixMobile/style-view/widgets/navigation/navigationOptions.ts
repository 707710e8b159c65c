import { designImageUrl } from '@/common/storage/fileAddresses'
import type { NavigationEntry } from '../../runtime/api/styleNavigationApi'
import { textIfSet, popoverZIndex, margins, px, styleOf, type Look } from '../../shared/box/boxStyles'

export interface NavigationOptions extends Look {
  /** If "1", a compact bar replaces the full one while the page is scrolled. */
  fixedTop?: string
  logoImage?: string
  topNavList?: NavigationEntry[]
  navList?: NavigationEntry[]
  jumpType?: string
}

/**
 * Returns whether the compact bar is shown. It appears when the user has scrolled down far enough. It stays
 * until the user is at the top of the page again. If it disappeared earlier, it would flicker.
 */
export function isCompactAt(offset: number, wasCompact: boolean, options: NavigationOptions): boolean {
  if (options.fixedTop !== '1' || offset <= 0) return false
  return wasCompact || offset >= Number(options.navHeight ?? 0) - Number(options.fixedHeight ?? 0)
}

function fullBackground({ backgroundColor, changeStartColor, changeEndColor }: Look) {
  if (!changeStartColor || !changeEndColor) return textIfSet(backgroundColor)
  return `linear-gradient(${textIfSet(changeStartColor)}, ${textIfSet(changeEndColor)})`
}

export function navigationStyles(options: NavigationOptions, gateway: string) {
  const logoUrl = designImageUrl(gateway, options.logoImage)
  const logo = (width: unknown, height: unknown) =>
    styleOf({ width: px(width), height: px(height), backgroundImage: logoUrl && `url("${logoUrl}")` })
  const links = (prefix: string, color: unknown, size: unknown) => ({
    ...margins(options, prefix),
    ...styleOf({ color: textIfSet(color), fontSize: px(size) }),
  })

  return {
    box: {
      ...margins(options),
      ...styleOf({
        zIndex: textIfSet(options.zIndex),
        borderRadius: px(options.borderRadius),
        height: px(options.navHeight),
      }),
    },
    full: styleOf({ background: fullBackground(options) }),
    logo: logo(options.logoWidth, options.logoHeight),
    topRow: links('fmenuMargin', options.topNavFontColor, options.topNavFontSize),
    menu: links('smenuMargin', options.bottomNavFontColor, options.navFontSize),
    compact: styleOf({
      zIndex: popoverZIndex(options.zIndex),
      height: px(options.fixedHeight),
      backgroundColor: textIfSet(options.fixedBackgroundColor || options.backgroundColor),
    }),
    compactLogo: logo(options.fixedLogoWidth, options.fixedLogoHeight),
    compactMenu: styleOf({
      color: textIfSet(options.bottomNavFontColor),
      fontSize: px(options.fixedFontSize),
    }),
  }
}
