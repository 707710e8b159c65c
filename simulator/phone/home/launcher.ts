// To put a subject on the home screen, add one file to entries/ whose default export is a `LauncherGroup`.
// The sweep (e2e/sweep/) opens and checks every entry, and `npm run screens` takes its pictures.
import { subjects, type Subject } from './subjects'

/** The checks of the sweep that a page may rightly fail. An uncaught error is never right. */
export type Difference =
  /** It asks for something that no service answers. */
  | 'unanswered'
  /** It is wider than a screen of 320 px. */
  | 'overflow'
  /** It shows "undefined", "NaN" or "[object Object]". */
  | 'rawValue'
  /** It shows nothing, or the not-found page. */
  | 'blank'
  /** It never comes to rest: a spinner stays, or requests go on. */
  | 'restless'
  /** Going back drops what was typed into its first field, without a question. */
  | 'lostInput'
  /** Who sees little, or has the page read out, cannot use a part of it. */
  | 'barrier'
  /** With the gateways down it does not say so. A page that asks them nothing need not state this. */
  | 'silent'
  /** It has no button that leaves it, or an arrow that does nothing. The phone's back button must still do so. */
  | 'noBackButton'

export interface LauncherEntry {
  name: string
  /** The name of one of the mobile kit's icons. */
  icon: string
  /** It stands among the few that a newcomer should see first. */
  isInTour?: true
  /** Nearly everybody opens it, many times a day: the sweep also checks that nothing jumps while it loads. */
  isMainRoad?: true
  /**
   * "/<module>/<route>", with the route's query. The route may end in ":token". "{business}" is that gateway's address:
   * as Base64 in the route, plain in the query.
   */
  path: string
  /** What the page finds as `params` in the shell's user record. "{business}" stands for that gateway's address. */
  params?: Record<string, unknown>
  /** For a page without a title bar of its own. */
  hasNativeBar?: boolean
  /**
   * The identity that the phone signs in for as long as the page is open, for one that is not meant for everybody. Where
   * `forMembers` stands beside it, anybody with a unit will do, and only somebody without one gives way.
   */
  signedInAs?: string
  forMembers?: true
  /** Where the page rightly differs from what the sweep expects, each with its reason. */
  differs?: Partial<Record<Difference, string>>
}

export interface LauncherGroup {
  title: string
  subject: Subject
  /** Within the subject; lower comes first. */
  order: number
  entries: LauncherEntry[]
}

const files = import.meta.glob<LauncherGroup>('./entries/*.ts', { eager: true, import: 'default' })

const rankOf = ({ subject }: LauncherGroup) => Object.keys(subjects).indexOf(subject)

/** A group's `id` is the name of its file. */
export const launcherGroups = Object.entries(files)
  .map(([file, group]) => ({ ...group, id: file.slice('./entries/'.length, -'.ts'.length) }))
  .sort((a, b) => rankOf(a) - rankOf(b) || a.order - b.order)
