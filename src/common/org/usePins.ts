import { computed, shallowRef } from 'vue'
import { toast } from '../ui/toast'
import type { DirectoryQuery } from './nonStaffApi'
import { pinOrgan, readPinnedOrgans, unpinOrgan, type PinnedOrgan } from './pinnedOrgans'

/**
 * The organisations that the user has pinned to the top of one directory of people, such as a unit's alumni.
 * Pins are stored on the phone. `gatewayToStore` returns the gateway of the directory's unit, which is stored
 * with each pin. If `gatewayToStore` fails, a message tells the user that pinning has failed.
 */
export function usePins(
  userId: string,
  { dataSource, enterpriseId }: DirectoryQuery,
  gatewayToStore: () => string | Promise<string>,
) {
  const directory = { dataSource, enterpriseId }
  const pins = shallowRef<PinnedOrgan[]>([])
  const ids = computed(() => new Set(pins.value.map(({ id }) => id)))

  /**
   * If the stored list cannot be read, no organisation is shown as pinned, and there is no error message. The
   * user only gets a message after tapping to pin or unpin.
   */
  async function read() {
    pins.value = await readPinnedOrgans(userId, directory).catch(() => [])
  }

  async function toggle({ id, name }: { id: string; name: string }) {
    const isPinned = ids.value.has(id)
    try {
      pins.value = isPinned
        ? await unpinOrgan(userId, directory, id)
        : await pinOrgan(userId, {
            ...directory,
            id,
            organName: name,
            businessGatewayUrl: await gatewayToStore(),
          })
    } catch {
      toast(isPinned ? '取消置顶失败' : '置顶失败')
    }
  }

  void read()
  return { pins, ids, read, toggle }
}
