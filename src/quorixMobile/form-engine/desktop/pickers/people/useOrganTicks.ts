import { computed, shallowReactive, watch } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import type { TreeRow } from '@/common/use/treeRows'
import { loadMembers, type PickerNode } from './sources'
import type { ChosenPeople } from './useChosenPeople'

/** Ticks on organisations, each of which stands for all members. It lasts only while all of them are chosen. */
export function useOrganTicks(chosen: ChosenPeople) {
  /** Whose members are all chosen, by the organisation's id. */
  const complete = shallowReactive(new Map<string, PickerNode[]>())
  /** What the user wants of organisations whose members are still on their way. */
  const wishes = shallowReactive(new Map<string, { ticked: boolean }>())
  let lastTurn = Promise.resolve()

  const pathOf = ({ node, ancestors }: TreeRow<PickerNode>) => [node, ...[...ancestors].reverse()]

  function isTicked(row: TreeRow<PickerNode>) {
    const path = pathOf(row)
    const wish = path.map(({ id }) => wishes.get(id)).find(Boolean)
    return wish ? wish.ticked : path.some(({ id }) => complete.has(id))
  }

  async function toggle(row: TreeRow<PickerNode>) {
    const organ = row.node
    const wish = { ticked: !isTicked(row) }
    wishes.set(organ.id, wish)
    // Answers come in any order, and an organisation may lie in another: the last click decides.
    const earlier = lastTurn
    const coming = loadMembers(organ)
    const turn = Promise.all([coming, earlier]).then(([members]) => {
      if (wishes.get(organ.id) !== wish) return
      const people = members.filter((member) => !chosen.isDisabled(member))
      if (wish.ticked) {
        chosen.addAll(people)
        if (people.length) complete.set(organ.id, people)
      } else {
        chosen.removeAll(people)
        for (const { id } of pathOf(row)) complete.delete(id)
      }
    })
    lastTurn = turn.catch(alreadyShown)
    await lastTurn
    if (wishes.get(organ.id) === wish) wishes.delete(organ.id)
  }

  watch(
    chosen.selected,
    () => {
      for (const [id, members] of complete) if (!members.every(chosen.has)) complete.delete(id)
    },
    { flush: 'sync' },
  )

  return {
    isTicked,
    toggle,
    /** Nobody who is still on the way is wanted any more. */
    forgetWishes: () => wishes.clear(),
    /** Members are on their way, without whom the choice is not whole. */
    isWaiting: computed(() => wishes.size > 0),
  }
}
