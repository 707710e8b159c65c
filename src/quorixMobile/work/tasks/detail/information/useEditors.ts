import { computed, ref } from 'vue'

export type Attribute = 'status' | 'label' | 'user' | 'startTime' | 'endTime' | 'spendTime'

/** Which attribute is being edited: its row opens the editor, whoever has set it. */
export function useEditors() {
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
