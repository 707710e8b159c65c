import { shieldThisTap } from '@/common/ui/watchTaps'
import type { WidgetProps } from '../../../runtime/defineWidget'
import { filesOf, type UploadedFile, type UploadKind } from '../../../shared/uploads/uploadedFiles'
import { useUploadList, type UploadProps } from '../../../shared/uploads/useUploadList'
import { useFieldValue } from '../useFieldValue'
import { useUploadInTurn } from './useUploadInTurn'

export type UploadFieldProps = WidgetProps & UploadProps & { multiple?: boolean }

/** An upload field on the phone. */
export function useUploadField(
  props: UploadFieldProps,
  emit: (event: 'update:modelValue', files: UploadedFile[]) => void,
  kind: UploadKind & { tooLargeText: string },
) {
  const { field, value: files } = useFieldValue(props, emit, filesOf)
  const list = useUploadList(files, kind, props)
  const send = useUploadInTurn(list, kind)

  function handleChange(batch: File[]) {
    const sending = send(batch)
    if (sending) list.holdSave(sending)
  }

  function handleRemove(position: number) {
    // The next item takes over this one's mark.
    shieldThisTap()
    list.remove(position)
  }

  return { field, files, addressOf: list.addressOf, handleChange, handleRemove }
}
