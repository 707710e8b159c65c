import { logUnlessShown } from '@/common/http/failure'

/** Returns whether a request succeeded. If it failed, the HTTP client has already shown an error message. */
export async function succeeds(request: Promise<unknown>): Promise<boolean> {
  try {
    await request
    return true
  } catch (error) {
    logUnlessShown(error)
    return false
  }
}
