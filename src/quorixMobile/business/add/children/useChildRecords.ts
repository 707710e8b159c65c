import { useLoad } from '@/common/use/useLoad'
import type { ChildRecordRow } from '@/quorixMobile/foundation/types/record'
import { useWorkComponent, WORK_COMPONENT } from '../../panels/work/workMenus'
import type { AddMenu } from '../useAddLoad'
import { createChildCards } from './childCards'

/** The child records that are entered together with a new record of the menu. */
export function useChildRecords(
  { menuId, askChildren }: Pick<AddMenu, 'menuId' | 'askChildren'>,
  defChildList: ChildRecordRow[] = [],
) {
  const {
    value: sections,
    failure,
    reload,
  } = useLoad(async () => {
    const { data } = await askChildren()
    return (data ?? []).map((menu) => {
      const given = defChildList.filter((row) => row.menuId === menu.menuId)
      const isWork = menu.relationType === WORK_COMPONENT
      const rows = [...(menu.businessList ?? []), ...(isWork ? [] : given)]
      const workLoad = isWork ? useWorkComponent(menu.menuId) : undefined
      return { ...createChildCards(menu, menuId, rows), workLoad }
    })
  })

  /** All rows in page order; nothing when they cannot be saved, in which case the user has been shown why. */
  async function collect(): Promise<ChildRecordRow[] | undefined> {
    // Without the child menus the host's rows would silently be left out of the save.
    if (!sections.value && defChildList.length) {
      await reload()
      if (!sections.value) return undefined
    }
    const rows: ChildRecordRow[] = []
    for (const reading of await Promise.all((sections.value ?? []).flatMap((section) => section.read()))) {
      if ('showError' in reading) return void (await reading.showError())
      rows.push(reading.row)
    }
    return rows
  }

  return { sections, failure, reload, collect }
}

export type ChildRecords = ReturnType<typeof useChildRecords>
