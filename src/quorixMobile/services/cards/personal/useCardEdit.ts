import { computed, ref, shallowRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { isClearRefusal } from '@/common/http/serverRefusal'
import { whileLoading, whileSending } from '@/common/ui/loading/loading'
import { useRefuseDoubleSending } from '@/common/ui/loading/useRefuseDoubleSending'
import { toast, toastFailure } from '@/common/ui/toast'
import type { FormDefinition } from '@/quorixMobile/form-engine/core/types'
import { toastFailed } from '@/quorixMobile/foundation/http/toastFailed'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import type { FormInput } from '@/quorixMobile/foundation/types/record'
import { usesUnitTemplate } from './cardRules'
import { changeTemplate, loadCardForm } from './changeTemplate'
import { loadServedCard } from './loadCard'
import { saveCard } from './saveCard'
import type { CardTemplate, LoadedCard, PersonalCard } from './types'

function missingFieldMessage({ showData }: FormInput): string | undefined {
  if (!showData.userName) return '请输入姓名'
  return showData.mobile ? undefined : '请输入手机号'
}

/**
 * Lets the owner of a personal card edit and save it, and choose another template. The server stores a new
 * template immediately, even if the user does not save the card afterwards. `onTemplateChanged` is then
 * called with the changed card.
 */
export function useCardEdit(first: LoadedCard, onTemplateChanged: (card: PersonalCard) => void) {
  const loaded = shallowRef(first)
  const card = computed(() => loaded.value.card)
  /** The form of the card. Undefined until the user edits the card. */
  const definition = shallowRef<FormDefinition>()
  const isEditing = ref(false)

  /** Displays a version of the card that the server has returned. */
  const show = (served: PersonalCard) =>
    void (loaded.value = { ...loaded.value, card: served, isFromServer: true })

  /**
   * If the card was opened from the copy on this phone, loads the server's version. The copy may be older, and saving it
   * would restore its old values and its old template.
   */
  async function replaceCopyFromPhone() {
    if (loaded.value.isFromServer) return
    show(await whileLoading(() => loadServedCard(card.value.personalCardId), '加载中...'))
  }

  /**
   * Loads the form of the card, or tells the user why that is not possible. The result is "missing" if the server
   * returns no form or refuses the request, and "unknown" after any other failure, for example without a network.
   */
  async function loadForm(): Promise<'loaded' | 'missing' | 'unknown'> {
    try {
      definition.value ??= await whileLoading(() => loadCardForm(card.value.relationMenuId), '加载中...')
      if (definition.value) return 'loaded'
      toastFailure('暂未配置页面')
      return 'missing'
    } catch (failure) {
      toastFailed('初始化页面失败', failure)
      return isClearRefusal(failure) ? 'missing' : 'unknown'
    }
  }

  /**
   * Opens the editor with the form of the card. If the unit has deleted this form, the editor opens without it: the owner
   * can then choose another template, which has its own form.
   */
  async function startEditing() {
    try {
      await replaceCopyFromPhone()
    } catch (failure) {
      return toastFailed('初始化页面失败', failure)
    }
    const form = await loadForm()
    // The form of a card from another unit may still exist, on the server of that unit.
    const isOfCurrentUnit = card.value.enterpriseId === useAppStore().userInfo?.enterpriseId
    const isFormDeleted = form === 'missing' && isOfCurrentUnit
    // A card without a template is a picture. It cannot get a template.
    const canChangeTemplate = usesUnitTemplate(card.value)
    isEditing.value = form === 'loaded' || (isFormDeleted && canChangeTemplate)
  }

  /**
   * Gives the card another template. Returns true if the card has this template afterwards. A new template
   * has another form, so text that the user has typed is lost.
   */
  async function switchTo(template: CardTemplate): Promise<boolean> {
    if (template.cardStyleId === card.value.relationCardStyleId) return true
    try {
      const changed = await whileSending(() => changeTemplate(card.value, template), '切换中...')
      // The number in the message says what has happened: 111 if the response contains no card, 222 after any other
      // failure.
      if (!changed) {
        toastFailure('切换失败111')
        return false
      }
      definition.value = changed.form
      show(changed.card)
      onTemplateChanged(card.value)
      return true
    } catch (failure) {
      toastFailed('切换失败222', failure)
      return false
    }
  }

  const saving = useRefuseDoubleSending()

  /**
   * Saves the card and displays the saved version. If the card was not saved, the user sees a message, and
   * the result is undefined.
   */
  async function save(input: FormInput): Promise<PersonalCard | undefined> {
    const missing = missingFieldMessage(input)
    if (missing) return void toast(missing)
    try {
      const sendCard = () => saveCard(card.value, input)
      const key = [card.value.personalCardId, input]
      const saved = await saving.send(sendCard, { message: '保存中...', key })
      if (!saved) return void toastFailure('保存数据失败')
      toast('保存成功')
      show(saved)
      return saved
    } catch (failure) {
      logUnlessShown(failure)
    }
  }

  const stopEditing = () => void (isEditing.value = false)

  return { loaded, card, definition, isEditing, startEditing, stopEditing, switchTo, save }
}

export type CardEditing = ReturnType<typeof useCardEdit>
