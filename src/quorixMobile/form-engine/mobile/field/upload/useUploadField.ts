import { onScopeDispose, ref } from 'vue'
import { ignoreSecondTap } from '@/common/ui/ignoreSecondTap'
import { whileLoading } from '@/common/ui/loading/loading'
import { notifyFailure } from '@/common/ui/notify/notifyFailure'
import { useBackButton } from '@/common/use/useBackButton'
import type { WidgetProps } from '../../../runtime/defineWidget'
import { filesOf, type UploadedFile, type UploadKind } from '../../../shared/uploads/uploadedFiles'
import { useUploadList } from '../../../shared/uploads/useUploadList'
import { useFieldValue } from '../useFieldValue'

/** An upload field on the phone: chosen files go up one after another, under a layer that blocks the page. */
export function useUploadField(
  props: WidgetProps,
  emit: (event: 'update:modelValue', files: UploadedFile[]) => void,
  kind: UploadKind & { tooLargeText: string },
) {
  const { field, value: files } = useFieldValue(props, emit, filesOf)
  const list = useUploadList(files, kind)
  const progressText = ref('')
  const isSending = ref(false)

  function stop() {
    isSending.value = false
    list.cancel()
  }
  // An upload has no time limit: in a dead spot this is the way out from under the layer.
  useBackButton(isSending, stop)
  onScopeDispose(stop)

  async function sendInTurn(batch: File[]) {
    const failures: string[] = []
    for (const [index, file] of batch.entries()) {
      const step = (progressText.value = `${index + 1}/${batch.length}${kind.busyText}`)
      const showPercent = (percent: number) => (progressText.value = `${step}${percent}%`)
      if (isSending.value && (await list.add(file, showPercent))) continue
      // There is one strip, and a new text replaces the old.
      failures.push(`${file.name}上传失败`)
      notifyFailure(failures.join('\n'))
    }
  }

  function handleChange(batch: File[]) {
    if (isSending.value) return
    const tooLarge = batch.find(({ size }) => size >= kind.sizeLimit)
    if (tooLarge) return notifyFailure(tooLarge.name + kind.tooLargeText)
    isSending.value = true
    list.holdSave(whileLoading(() => sendInTurn(batch), progressText).finally(stop))
  }

  function handleRemove(position: number) {
    // The next item's mark moves under the finger.
    ignoreSecondTap()
    list.remove(position)
  }

  return { field, files, addressOf: list.addressOf, handleChange, handleRemove }
}
