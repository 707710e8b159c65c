import { VARovaru } from './VARovaru'

/** Everything that wants the phone's back button, oldest first. */
const holders: { answer: () => void }[] = []

// "delete" names nobody, so the shell's handlers and our holders can drift apart when an older popup closes
// first. All handlers are therefore this one: whichever the shell runs, the newest holder answers.
const answerByNewest = () => holders[holders.length - 1]?.answer()

/** Takes the phone's back button away from the page until the returned function is called. */
export function holdBackButton(answer: () => void): () => void {
  const holder = { answer }
  holders.push(holder)
  VARovaru.performNativeMethodWithCustomKey('backManager', { optType: 'add' }, answerByNewest)

  return () => {
    if (!holders.includes(holder)) return
    holders.splice(holders.indexOf(holder), 1)
    VARovaru.performNativeMethodWithCustomKey('backManager', { optType: 'delete' })
  }
}
