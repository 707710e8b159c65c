// The definitions of style pages. The gateway of every unit offers all of them, because a link may lead to
// the page of another unit.
import type { IndexStyle, MenuStyle } from '@/quorixMobile/foundation/api/styleApi'
import { ANY_PORT } from '../../data/externalDevices'
import { menuSeeds } from '../../data/menus/menus'
import { startPageOf } from '../../data/stylePages/portals/newUnit'
import { definitionTextOf, stylePageSeeds, type StylePageSeed } from '../../data/stylePages/stylePages'
import { COMPANY, findUnit } from '../../world/units'
import { defineService, ok } from '../service'

const COMPANY_PAGES = ['style-company-portal', 'style-company-news', 'style-company-notices']

const facts = ({ styleName, styleType, menuId }: StylePageSeed) => ({
  styleName,
  styleType,
  menuId,
  instantRoute: menuSeeds.get(menuId ?? '')?.menu.meta.instantRoute,
})

const asIndexStyle = (seed: StylePageSeed, text: string): IndexStyle => ({
  ...facts(seed),
  h5StyleStr: text,
})

const asMenuStyle = (seed: StylePageSeed, text: string): MenuStyle => ({
  ...facts(seed),
  styleStr: text,
  configJson: JSON.stringify(seed.keeps?.map((titleKey) => ({ titleKey }))),
})

export default defineService('units', (app, db) => {
  /**
   * Returns a style page. The pages in `COMPANY_PAGES` were designed for the first company. If another unit
   * requests one of them, it gets a simple page instead.
   */
  function pageOf(styleId = '') {
    const seed = stylePageSeeds.get(styleId)
    const isAnothers = COMPANY_PAGES.includes(styleId) && db.enterpriseId !== COMPANY
    const unit = isAnothers && findUnit(db, db.enterpriseId)
    if (!seed || !unit) return seed
    const { enterpriseName } = unit
    return { ...seed, styleName: enterpriseName, definition: startPageOf(enterpriseName) }
  }

  const serve = (path: string, answerOf: (seed: StylePageSeed, text: string) => object) =>
    app.get(path, (c) => {
      const seed = pageOf(c.req.param('styleId'))
      return ok(seed && answerOf(seed, definitionTextOf(seed)?.replaceAll(ANY_PORT, c.var.port)))
    })

  serve('/basic/auth/style/getIndexH5StyleById/:styleId', asIndexStyle)
  serve('/basic/unauth/style/getMenuStyleById/:styleId/:type', asMenuStyle)
  serve('/basic/unauth/style/getErpMenuStyleById/:styleId/:type', asMenuStyle)
})
