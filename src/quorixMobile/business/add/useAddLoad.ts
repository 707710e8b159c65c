import { useLoad } from '@/common/use/useLoad'
import { loadFieldsOf } from '@/quorixMobile/form-engine/host/fieldCode'
import { neededDefinition } from '@/quorixMobile/form-engine/host/useFormSession'
import { getChildrenList, getEchoColumn } from '@/quorixMobile/foundation/api/businessApi'
import { getCreateButtons } from '@/quorixMobile/foundation/api/businessButtonApi'
import { getByUrl } from '@/quorixMobile/foundation/api/configuredApi'
import {
  getMenuAssembleMetaById,
  queryWorkAssembleDataSource,
  queryWorkBusinessAssemble,
} from '@/quorixMobile/foundation/api/menuMetaApi'
import { ANY_ROUTE, type FieldValues } from '@/quorixMobile/foundation/types/record'
import { FLOW_PICTURE, operations } from '../core/afterSave'
import type { AddProps, RecordLink } from './addProps'
import { servedValues } from './servedValues'

const isWhole = (link?: RecordLink) => Boolean(link?.businessId && link.dataSource)

/** The first to call it gets the answer that is on its way already. */
function askedAhead<Answer>(ask: () => Promise<Answer>) {
  let first: Promise<Answer> | undefined = ask()
  // Whoever takes it hears of a failure.
  first.catch(() => undefined)
  return () => {
    const answer = first ?? ask()
    first = undefined
    return answer
  }
}

async function loadAddMenu(props: AddProps, onTitle: (title: string) => void) {
  const { menuId = '', parentBusinessId, parentMenuId, assembleParams, sourceParams } = props
  const { data: assembled } = await getMenuAssembleMetaById(menuId, { failsInPlace: true })
  const { wqspErpMenuMeta: meta, wqspFormMeta: formMeta } = assembled
  const definition = neededDefinition(formMeta)
  loadFieldsOf(definition)
  const initializeUrl = assembled.wqspErpMenuInitializeMeta?.requestUrl
  const initData = initializeUrl ? await getByUrl<FieldValues>(initializeUrl, { menuId }) : undefined
  onTitle(meta.menuName)

  // The buttons come before the form shows, so that their failure cannot take away what was typed.
  const route = meta.instantRoute || ANY_ROUTE
  const askChildren = askedAhead(() => getChildrenList(route, { menuId }))
  const forMenu = (link?: RecordLink) => ({ ...link, relationMenuId: menuId })
  const [linked, source, inherited, buttons] = await Promise.all([
    isWhole(assembleParams) ? queryWorkBusinessAssemble(forMenu(assembleParams)) : undefined,
    isWhole(sourceParams) ? queryWorkAssembleDataSource(forMenu(sourceParams)) : undefined,
    parentBusinessId ? getEchoColumn(route, parentBusinessId, menuId, parentMenuId).then(servedValues) : {},
    getCreateButtons(route, menuId),
  ])

  return {
    menuId,
    meta,
    route,
    definition,
    /** The menus whose records are entered together with this one. */
    askChildren,
    initDataJson: initData?.data,
    values: { ...linked?.data, ...inherited },
    disabledFields: Object.keys(inherited),
    buttons: (buttons.data ?? []).filter(
      ({ buttonId }) => operations.has(buttonId) || buttonId === FLOW_PICTURE,
    ),
    /** What every save request of this form holds. */
    formInfo: {
      menuId,
      menuType: meta.menuType,
      formDefineId: formMeta?.formId,
      shareDataId: formMeta?.formId,
      relationObjectJson: source?.data?.relationObjectJson,
      parentBusinessId: parentBusinessId || undefined,
      targetId: props.targetId || undefined,
    },
  }
}

export type AddMenu = Awaited<ReturnType<typeof loadAddMenu>>

/** Loads all that the add form needs. */
export const useAddLoad = (props: AddProps, onTitle: (title: string) => void) =>
  useLoad(() => loadAddMenu(props, onTitle))
