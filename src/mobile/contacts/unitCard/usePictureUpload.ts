import { ref } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { useLatest } from '@/common/use/useLatest'
import { registryStorage } from '@/shell/storage'

const LARGEST = 30 * 1024 * 1024

/** The card shows it as a stamp. */
const LIMITS = { maxWidth: 100, maxHeight: 100, quality: 0 }

/**
 * Stores a picture for a card. `current` is there while one is on its way, so that a save can wait for it; it resolves
 * with false if that picture could not be stored.
 */
export function usePictureUpload(onStored: (pictureId: string) => void) {
  const current = ref<Promise<boolean>>()
  const latest = useLatest()

  async function store(file: File) {
    const isLatest = latest.start()
    try {
      const { shrinkPicture } = await import('@/common/storage/shrinkPicture')
      const small = await shrinkPicture(file, LIMITS)
      if (small.size > LARGEST) {
        toast('请选择30M以内的图片')
        return false
      }
      const { fileId } = await registryStorage.uploadForm(small)
      if (isLatest()) onStored(fileId)
      return true
    } catch (failure) {
      alreadyShown(failure)
      toast('图片上传失败')
      return false
    }
  }

  function upload(file: File) {
    const step = store(file).finally(() => {
      if (current.value === step) current.value = undefined
    })
    current.value = step
  }

  return { current, upload }
}
