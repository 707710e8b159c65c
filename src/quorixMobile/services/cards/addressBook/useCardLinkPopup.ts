import { ref, shallowRef } from 'vue'
import { toast } from '@/common/ui/toast'
import type { LinkChoice, LinkSearch } from '../link/linkSearch'
import type { EditedCard } from './cardFields'
import type { useAddressBookCardEdit } from './useAddressBookCardEdit'

const fieldsOf = (choice: LinkChoice): EditedCard =>
  choice.kind === 'user'
    ? {
        userId: choice.userId,
        personalEnterpriseId: choice.personalEnterpriseId,
        homePageName: choice.personalEnterpriseName,
      }
    : { enterpriseId: choice.enterpriseId, enterpriseHomePage: choice.enterpriseName }

/**
 * Opens the popup in which the user links a card to its holder's personal space or to a unit, and applies the
 * user's choice to the card.
 */
export function useCardLinkPopup({
  card,
  user,
  isFromMineList,
  link,
}: ReturnType<typeof useAddressBookCardEdit>) {
  const search = shallowRef<LinkSearch>()
  const isOpen = ref(false)

  function open(wanted: LinkSearch) {
    search.value = wanted
    isOpen.value = true
  }

  function linkSpace() {
    const [first] = card.value.contactsPhone ?? []
    const mobile = isFromMineList && card.value.contactsPhone ? user.mobile : first?.value
    if (!mobile) return toast('请填写手机号')
    open({ kind: 'user', isFromMineList, mobile })
  }

  function linkUnit() {
    const { enterpriseName, enterpriseId } = card.value
    if (!enterpriseName) return toast('请填写单位名称')
    open({ kind: 'enterprise', enterpriseName, enterpriseId })
  }

  function choose(choice: LinkChoice) {
    isOpen.value = false
    void link(fieldsOf(choice))
  }

  return { search, isOpen, linkSpace, linkUnit, choose }
}
