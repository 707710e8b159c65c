import { computed, ref, watch, type Ref } from 'vue'
import { toast } from '@/common/ui/toast'
import { FIRST_TAB, type DetailTab } from '../core/detailTabs'

export function useDetailTabs(tabs: Ref<DetailTab[]>, isEditing: Ref<boolean>) {
  const chosenName = ref(FIRST_TAB.name)
  /**
   * The selected tab. If an action removes the last button of a tab, the tab disappears, and the first tab is
   * selected instead.
   */
  const tab = computed(() => tabs.value.find(({ name }) => name === chosenName.value) ?? FIRST_TAB)

  // Makes sure that an edit starts on a tab that contains the form. The user cannot change the tab during an
  // edit.
  watch(isEditing, () => (chosenName.value = (tab.value.hasForm ? tab.value : FIRST_TAB).name))

  function chooseTab(name: string) {
    if (name === tab.value.name) return
    if (isEditing.value) toast('编辑模式下不支持切换')
    else chosenName.value = name
  }

  return { tabs, tab, chooseTab }
}
