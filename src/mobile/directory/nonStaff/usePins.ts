import { computed, shallowRef } from 'vue'
import type { DirectoryQuery } from '@/common/org/nonStaffApi'
import { pinOrgan, readPinnedOrgans, unpinOrgan, type PinnedOrgan } from '@/common/org/pinnedOrgans'
import { toast } from '@/common/ui/toast'
import { useShellStore } from '@/shell/store'

/** The organisations of one directory that the user keeps at the top, on this phone. */
export function usePins({ dataSource, enterpriseId }: DirectoryQuery, businessGatewayUrl: string) {
  const userId = useShellStore().userInfo?.userId ?? ''
  const directory = { dataSource, enterpriseId }
  const pins = shallowRef<PinnedOrgan[]>([])
  const ids = computed(() => new Set(pins.value.map(({ id }) => id)))

  /** A list that cannot be read shows nothing as pinned. Only a tap has something to say about it. */
  async function read() {
    pins.value = await readPinnedOrgans(userId, directory).catch(() => [])
  }

  async function toggle({ id, name }: { id: string; name: string }) {
    try {
      pins.value = ids.value.has(id)
        ? await unpinOrgan(userId, directory, id)
        : await pinOrgan(userId, { ...directory, id, organName: name, businessGatewayUrl })
    } catch {
      toast('置顶失败')
    }
  }

  void read()
  return { pins, ids, read, toggle }
}
