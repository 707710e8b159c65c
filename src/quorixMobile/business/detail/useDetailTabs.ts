import { computed, ref, watch, type Ref } from 'vue'
import { toast } from '@/common/ui/toast'
import { FIRST_TAB, type DetailTab } from '../core/detailTabs'

export function useDetailTabs(tabs: Ref<DetailTab[]>, isEditing: Ref<boolean>) {
  const chosenName = ref(FIRST_TAB.name)
  /** An action can take away the last button of a tab, and with it the tab. */
  const tab = computed(() => tabs.value.find(({ name }) => name === chosenName.value) ?? FIRST_TAB)

  // Tabs are locked during an edit, so it must begin on one that has the form.
  watch(isEditing, () => (chosenName.value = (tab.value.hasForm ? tab.value : FIRST_TAB).name))

  function chooseTab(name: string) {
    if (name === tab.value.name) return
    if (isEditing.value) toast('编辑模式下不支持切换')
    else chosenName.value = name
  }

  return { tabs, tab, chooseTab }
}
