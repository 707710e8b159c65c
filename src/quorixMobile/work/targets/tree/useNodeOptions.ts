import { ref, shallowRef } from 'vue'
import { confirmDialog } from '@/common/ui/dialog'
import { toastSuccess } from '@/common/ui/toast'
import { succeeds } from '../../actions/succeeds'
import type { DecompositionNode } from '../../types/tree'
import type { NodeOption } from './NodeSheet.vue'
import type { useOrCreateTargetTree } from './useOrCreateTargetTree'

/** The dialog in which the user enters the name of a new node, or changes the name of an existing one. */
interface Naming {
  title: string
  name: string
  save: (name: string) => Promise<boolean>
}

/** The sheet with the options for a node of the tree, and the action of each option. */
export function useNodeOptions(
  target: ReturnType<typeof useOrCreateTargetTree>,
  openDetail: (node: DecompositionNode) => void,
) {
  /** The node whose options are open. */
  const node = shallowRef<DecompositionNode>()
  const isOpen = ref(false)
  const naming = ref<Naming>()

  function show(chosen: DecompositionNode) {
    target.currentId.value = chosen.id
    node.value = chosen
    isOpen.value = true
  }

  function addTo(parent: DecompositionNode): Naming {
    const add = target.addingTo(parent)
    return { title: '请输入子节点名称', name: '', save: (name) => succeeds(add(name)) }
  }
  const renaming = (renamed: DecompositionNode): Naming => ({
    title: '编辑节点',
    name: renamed.itemName ?? '',
    save: (name) => succeeds(target.rename(renamed, name)),
  })

  const archive = (archived: DecompositionNode) =>
    confirmDialog({
      title: '提示',
      message: '节点归档后节点下的任务会一并归档，确定要归档该节点吗，是否继续？',
      // The dialog stays open until the server has responded. After a failure it also stays open, so that the
      // user can try again.
      beforeClose: (action) =>
        action !== 'confirm' || succeeds(target.archive(archived).then(() => toastSuccess('归档成功'))),
    })

  function run(option: NodeOption) {
    isOpen.value = false
    const chosen = node.value
    if (!chosen) return
    if (option === 'attribute') openDetail(chosen)
    else if (option === 'delNode') void archive(chosen)
    else naming.value = option === 'addChildNode' ? addTo(chosen) : renaming(chosen)
  }

  return { isOpen, naming, show, run }
}
