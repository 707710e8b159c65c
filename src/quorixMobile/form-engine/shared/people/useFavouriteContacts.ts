import { computed } from 'vue'
import { openPage } from '@/common/bridge/openPage'
import { useLoad } from '@/common/use/useLoad'
import { useAppStore } from '../../../foundation/store/appStore'
import { getContactUserList, type FavouriteContact } from '../../runtime/api/peopleApi'
import { contactAsPerson, noteOfUnit } from './entries'

/** Loads the favourite contacts of the signed-in user. */
export function useFavouriteContacts() {
  const store = useAppStore()
  const { value, failure, reload } = useLoad(async () => (await getContactUserList()).data ?? [])

  const toRow = (contact: FavouriteContact) => ({
    id: contact.identityId,
    person: contactAsPerson(contact),
    unit: noteOfUnit(contact, store.userInfo?.enterpriseId),
  })

  return {
    /** Undefined until the contacts have loaded. */
    rows: computed(() => value.value?.map(toRow)),
    failure,
    reload,
    goContact: () => openPage('/contactManager', { localKey: 'mobile' }, () => void reload()),
  }
}
