import { computed, shallowRef } from 'vue'
import { toast } from '../ui/toast'
import type { DirectoryQuery } from './nonStaffApi'
import { pinOrgan, readPinnedOrgans, unpinOrgan, type PinnedOrgan } from './pinnedOrgans'

/**
 * The organisations of one directory that a user keeps at the top, on this phone. `gateway` gives that of the
 * directory's unit, and may fail.
 */
export function usePins(
  userId: string,
  { dataSource, enterpriseId }: DirectoryQuery,
  gateway: () => string | Promise<string>,
) {
  const directory = { dataSource, enterpriseId }
  const pins = shallowRef<PinnedOrgan[]>([])
  const ids = computed(() => new Set(pins.value.map(({ id }) => id)))

  /** A list that cannot be read shows nothing as pinned. Only a tap has something to say about it. */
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
            businessGatewayUrl: await gateway(),
          })
    } catch {
      toast(isPinned ? '取消置顶失败' : '置顶失败')
    }
  }

  void read()
  return { pins, ids, read, toggle }
}
