import { onScopeDispose, ref } from 'vue'
import { ignoreSecondTap } from '@/common/ui/ignoreSecondTap'
import { whileLoading } from '@/common/ui/loading/loading'
import { notifyFailure } from '@/common/ui/notify/notifyFailure'
import { useBackButton } from '@/common/use/useBackButton'
import type { WidgetProps } from '../../../runtime/defineWidget'
import { filesOf, type UploadedFile, type UploadKind } from '../../../shared/uploads/uploadedFiles'
import { useUploadList, type UploadProps } from '../../../shared/uploads/useUploadList'
import { useFieldValue } from '../useFieldValue'

export type UploadFieldProps = WidgetProps & UploadProps & { multiple?: boolean }

/** An upload field on the phone: chosen files go up one after another, under a layer that blocks the page. */
export function useUploadField(
  props: UploadFieldProps,
  emit: (event: 'update:modelValue', files: UploadedFile[]) => void,
  kind: UploadKind & { tooLargeText: string },
) {
  const { field, value: files } = useFieldValue(props, emit, filesOf)
  const list = useUploadList(files, kind, props)
  const progressText = ref('')
  const isSending = ref(false)

  function stop() {
    isSending.value = false
    list.cancel()
  }
  // An upload has no time limit: in a dead spot this, or the layer's button, is the way out.
  useBackButton(isSending, stop)
  onScopeDispose(stop)

  async function sendInTurn(batch: File[]) {
    // There is one strip, and a new text replaces the old.
    const notes: string[] = []
    const tell = () => notes.length && notifyFailure(notes.join('\n'))

    for (const [index, file] of batch.entries()) {
      const step = (progressText.value = `${index + 1}/${batch.length}${kind.busyText}`)
      const showPercent = (percent: number) => (progressText.value = `${step}${percent}%`)
      if (isSending.value && (await list.add(file, showPercent))) continue
      if (!isSending.value) {
        notes.push(`已取消，${batch.length - index}个文件未上传`)
        break
      }
      notes.push(`${file.name}上传失败`)
      tell()
    }
    // A long batch outlasts the strip, and must not end looking complete.
    tell()
  }

  function handleChange(batch: File[]) {
    if (isSending.value) return
    const tooLarge = batch.find(({ size }) => size >= kind.sizeLimit)
    if (tooLarge) return notifyFailure(tooLarge.name + kind.tooLargeText)
    isSending.value = true
    list.holdSave(whileLoading(() => sendInTurn(batch), progressText, stop).finally(stop))
  }

  function handleRemove(position: number) {
    // The next item's mark moves under the finger.
    ignoreSecondTap()
    list.remove(position)
  }

  return { field, files, addressOf: list.addressOf, handleChange, handleRemove }
}
