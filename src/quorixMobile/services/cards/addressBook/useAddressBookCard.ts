import { computed, ref, toRaw } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { photoOf } from '@/common/storage/photoOf'
import { toast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { queryPersonalBusinessEnterprise } from '@/quorixMobile/foundation/api/enterpriseFollowApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { isMyCard, storedForm, type EditedCard } from './cardFields'
import { readCardQuery, receivedCard, type CardInputs } from './cardQuery'
import { findStored, storeCard } from './storeCard'
import { usePaperPicture } from './usePaperPicture'

const copyOf = (card: EditedCard) => JSON.parse(JSON.stringify(toRaw(card))) as EditedCard

/** A card of the address book: shown, edited, and stored on this phone. */
export function useAddressBookCard(inputs: CardInputs) {
  const user = useAppStore().userInfo ?? {}
  const userId = user.userId ?? ''
  const opened = readCardQuery(inputs, user)

  const card = ref(opened.card)
  const isEditing = ref(opened.isEdit)
  const isMine = computed(() => isMyCard(card.value, userId))
  /** Settled here: a received card becomes the user's with its first save, and must not take their own card's place. */
  const isOwnCard = opened.isForOwnStore && isMine.value
  const { busy, run } = useBusy()

  /** What "取消" puts back. */
  const before = ref(copyOf(opened.card))
  const isChanged = computed(
    () => isEditing.value && JSON.stringify(card.value) !== JSON.stringify(before.value),
  )

  /** Whether this phone holds the card. Only then does a save replace anything; else the card is added. */
  let isKnown = false

  /** Anyone can write a link, so it only names a card of the user's: what is stored counts. */
  async function readStoredCard() {
    if (!opened.card.id || !isMine.value) return
    const stored = await findStored(userId, opened.card.id, isOwnCard).catch(alreadyShown)
    if (!stored) return
    isKnown = true
    card.value = receivedCard(stored)
    before.value = copyOf(card.value)
  }

  const change = (fields: EditedCard) => void Object.assign(card.value, fields)

  const picture = usePaperPicture((cardPhoto) => change({ cardPhoto, cardPhotoUrl: photoOf(cardPhoto) }))
  function removePicture() {
    picture.cancel()
    change({ cardPhoto: null, cardPhotoUrl: '' })
  }

  function edit() {
    before.value = copyOf(card.value)
    isEditing.value = true
  }
  function cancel() {
    picture.cancel()
    card.value = copyOf(before.value)
    isEditing.value = false
  }

  const save = () =>
    run(async () => {
      if (!card.value.name) return toast('请填写姓名')
      if (!(await picture.whileUploading())) return
      const stored = storedForm(copyOf(card.value), userId, !isKnown)
      if (!(await storeCard(userId, stored, isOwnCard))) return
      isKnown = true
      card.value = stored
      isEditing.value = false
    }).catch(alreadyShown)

  /** A link on a card that is only looked at is stored at once: nothing else there would store it. */
  async function link(fields: EditedCard) {
    change(fields)
    if (!isEditing.value && card.value.id && isMine.value) await save()
  }

  /** The holder may have a personal space by now. */
  async function findSpace() {
    const { userId: holder, contactsPhone, homePageName } = card.value
    if (!opened.isStyled || !holder || !contactsPhone || homePageName) return
    const answer = await queryPersonalBusinessEnterprise(holder).catch(alreadyShown)
    if (!answer?.data?.enterpriseId || card.value.homePageName) return
    const { enterpriseId, enterpriseName } = answer.data
    const space = { homePageName: enterpriseName, personalEnterpriseId: enterpriseId }
    change(space)
    Object.assign(before.value, space)
  }
  void run(readStoredCard).then(findSpace)

  const { isStyled, isFromMineList } = opened
  return {
    isStyled,
    isFromMineList,
    user,
    card,
    isEditing,
    isMine,
    isChanged,
    busy,
    picture,
    removePicture,
    change,
    edit,
    cancel,
    save,
    link,
  }
}
