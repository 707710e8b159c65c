import { VARovaru } from '../bridge/VARovaru'
import type { Renewal } from './client'

/** A shell that stays silent must not keep a save busy for ever. */
const PATIENCE_MS = 30_000

/**
 * Renews the token by the shell's answer to "userInfo", out of which `take` puts it into the store. Requests that
 * are refused together share the question.
 */
export function renewByShell(take: (answer: string | undefined) => Renewal): () => Promise<Renewal> {
  let question: Promise<Renewal> | undefined

  const ask = () =>
    new Promise<Renewal>((resolve) => {
      const timer = setTimeout(() => resolve('unknown'), PATIENCE_MS)
      VARovaru.getUserInfoFromNative((answer) => {
        clearTimeout(timer)
        resolve(take(answer))
      })
    })

  return () => (question ??= ask().finally(() => (question = undefined)))
}
