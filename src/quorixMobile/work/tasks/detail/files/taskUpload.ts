import type { TaskAttachment } from '@/quorixMobile/foundation/types/task'

export const PICTURE = '1'
export const FILE = '2'

/** A file that is being added to a task. */
export interface TaskUpload {
  key: number
  attachType: TaskAttachment['attachType']
  file: File
  /** The content as a data URL. So the user can already see a picture while it is being uploaded. */
  url: string
  /**
   * "uploading": the file is being uploaded, and the user can cancel. "attaching": the file is uploaded, and
   * is now being added to the task. The user can no longer cancel.
   */
  state: 'uploading' | 'attaching' | 'error'
  /** Cancels the running upload. */
  controller?: AbortController
  /**
   * The id of the uploaded file. If adding the file to the task fails, the next attempt uses this id and does
   * not upload the file again.
   */
  fileId?: string
  /** True if the task may already contain the file, because the response to the last request was lost. */
  isUnsure?: boolean
}

export const uploadFailureText = ({ isUnsure }: TaskUpload): '上传状态未知' | '上传失败' =>
  isUnsure ? '上传状态未知' : '上传失败'
