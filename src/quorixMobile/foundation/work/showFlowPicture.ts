import { previewPicture } from '@/common/ui/previewPicture'
import { toast } from '@/common/ui/toast'

/**
 * Shows the flow picture with this URL in full size. If there is no URL, tells the user that there is no
 * picture.
 */
export const showFlowPicture = (url?: string | null): void =>
  url ? previewPicture(url) : toast('暂无流程图')
