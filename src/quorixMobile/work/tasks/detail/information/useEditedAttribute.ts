import { computed, ref } from 'vue'

export type Attribute = 'status' | 'label' | 'user' | 'startTime' | 'endTime' | 'spendTime'

/**
 * Stores which attribute of the task the user is editing. Each attribute has a row with an editor. The editor
 * opens when the user taps the row, or chooses the attribute in the menu.
 */
export function useEditedAttribute() {
  const edited = ref<Attribute>()

  const editing = (attribute: Attribute) =>
    computed({
      get: () => edited.value === attribute,
      set(isOpen) {
        if (isOpen) edited.value = attribute
        else if (edited.value === attribute) edited.value = undefined
      },
    })

  return {
    edited,
    status: editing('status'),
    label: editing('label'),
    user: editing('user'),
    startTime: editing('startTime'),
    endTime: editing('endTime'),
    spendTime: editing('spendTime'),
  }
}
