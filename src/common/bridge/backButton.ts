import { VARovaru } from './VARovaru'

/** The component that holds the button. */
interface Owner {
  readonly parent: Owner | null
}

export interface HoldOptions {
  owner?: Owner | null
  /** What holds the button inside the owner already goes on answering first. */
  isBeneathContent?: boolean
  /** Covers whatever holds the button beneath its content. */
  isCover?: boolean
}

/** Everything that wants the phone's back button; the last one answers. */
const holders: { answer: () => void; owner?: Owner | null; isCover?: boolean }[] = []

const liesInside = (inner: Owner | null | undefined, outer: Owner): boolean =>
  !!inner && (inner.parent === outer || liesInside(inner.parent, outer))

// "delete" names nobody, so the shell's handlers and our holders can drift apart when an older popup closes
// first. All handlers are therefore this one: whichever the shell runs, the newest holder answers.
const answerByNewest = () => holders[holders.length - 1]?.answer()

/** Takes the phone's back button away from the page until the returned function is called. */
export function holdBackButton(
  answer: () => void,
  { owner, isBeneathContent, isCover }: HoldOptions = {},
): () => void {
  const holder = { answer, owner, isCover }
  const firstAbove =
    owner && isBeneathContent
      ? holders.findIndex((other) => other.isCover || liesInside(other.owner, owner))
      : -1
  holders.splice(firstAbove < 0 ? holders.length : firstAbove, 0, holder)
  VARovaru.performNativeMethodWithCustomKey('backManager', { optType: 'add' }, answerByNewest)

  return () => {
    if (!holders.includes(holder)) return
    holders.splice(holders.indexOf(holder), 1)
    VARovaru.performNativeMethodWithCustomKey('backManager', { optType: 'delete' })
  }
}

/** Does what the phone's back button does now, once the view that had held it has let go of it. */
export function pressBackAgain(): void {
  if (holders.length) answerByNewest()
  else if ((history.state as { back?: unknown } | null)?.back) history.back()
  else VARovaru.backToNativeController()
}
