import type { ContactTreeNode } from '@/common/org/nonStaffApi'
import { usePins } from '@/common/org/usePins'
import type { NextPageRequest } from '@/common/types/pages'
import { dataOf, useReading } from '@/smallModules/read/useReading'
import { useModuleStore } from '@/smallModules/store'
import { queryContactSearchConfig } from '../../api/nonStaffApi'
import { openNonStaffOrgan, openNonStaffPerson, type DirectoryPlace } from '../../shared/mainPages'
import { useContactTree } from '../tree/useContactTree'

interface DirectoryOptions {
  /**
   * The organisation whose children are the first level of the tree. For the whole directory, this is the
   * unit's id.
   */
  top: string
  keyword?: string
  /** Additional options for opening the page of an organisation. */
  organPageOptions?: NextPageRequest
}

/**
 * Loads a directory of people who are not staff, such as alumni, or one organisation in it. This includes the
 * settings, the tree, and the organisations that the user has pinned. Also opens the pages of organisations
 * and people.
 */
export function useNonStaffDirectory(
  place: DirectoryPlace,
  { top, keyword, organPageOptions }: DirectoryOptions,
) {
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

  /**
   * Opens the page of an organisation. The user can pin the organisation there, so the pins are loaded again
   * afterwards.
   */
  const openOrgan = ({ id, name, businessId }: { id: string; name: string; businessId?: string }) =>
    openNonStaffOrgan(
      place,
      { id, businessId, organName: name, inviteModelId: config.value.value?.inviteModelId },
      () => void pins.read(),
      organPageOptions,
    )

  const openPerson = ({ id, name, businessId = '', userId = '' }: ContactTreeNode) =>
    openNonStaffPerson({ id, businessId, ...place, userId, userName: name })

  return { pins, tree, config, openOrgan, openPerson }
}
