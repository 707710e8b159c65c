import type { ContactTreeNode } from '@/common/org/nonStaffApi'
import { usePins } from '@/common/org/usePins'
import type { NextPageRequest } from '@/common/types/pages'
import { dataOf, useReading } from '@/smallModules/read/useReading'
import { useModuleStore } from '@/smallModules/store'
import { queryContactSearchConfig } from '../../api/nonStaffApi'
import { openNonStaffOrgan, openNonStaffPerson, type DirectoryPlace } from '../../shared/mainPages'
import { useContactTree } from '../tree/useContactTree'

interface DirectoryOptions {
  /** The organisation at which the tree begins; the unit's id for the whole directory. */
  top: string
  keyword?: string
  /** Added to the request for an organisation's page. */
  organPage?: NextPageRequest
}

/** A directory of people who are no staff, or a part of it: its set-up, its tree, its pins and the pages behind them. */
export function useNonStaffDirectory(place: DirectoryPlace, { top, keyword, organPage }: DirectoryOptions) {
  const { businessUrl, dataSource, enterpriseId } = place
  const pins = usePins(useModuleStore().userInfo?.userId ?? '', place, () => businessUrl)
  const tree = useContactTree({
    dataSource,
    enterpriseId,
    gateway: businessUrl,
    top,
    ...(keyword !== undefined && { keyword }),
  })
  const config = useReading(
    async () => dataOf(await queryContactSearchConfig({ dataSource, enterpriseId })) ?? undefined,
  )

  /** There the organisation can be pinned, too. */
  const openOrgan = ({ id, name, businessId }: { id: string; name: string; businessId?: string }) =>
    openNonStaffOrgan(
      place,
      { id, businessId, organName: name, inviteModelId: config.value.value?.inviteModelId },
      () => void pins.read(),
      organPage,
    )

  const openPerson = ({ id, name, businessId = '', userId }: ContactTreeNode) =>
    openNonStaffPerson(place, { id, businessId }, { userId, userName: name })

  return { pins, tree, config, openOrgan, openPerson }
}
