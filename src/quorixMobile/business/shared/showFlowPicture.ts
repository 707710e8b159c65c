import { previewPicture } from '@/common/ui/previewPicture'
import { toast } from '@/common/ui/toast'

/** Shows what a request for a flow's picture has answered. */
export const showFlowPicture = (url?: string | null) => (url ? previewPicture(url) : toast('暂无流程图'))
