import { alreadyShown } from '@/common/http/failure'

/** Whether a request went through; otherwise its client has told the user why. */
export async function succeeds(request: Promise<unknown>): Promise<boolean> {
  try {
    await request
    return true
  } catch (error) {
    alreadyShown(error)
    return false
  }
}
