// To add entries to the home screen, create a file in entries/ whose default export is a `LauncherGroup`. The
// tests in e2e/sweep/ open and check every entry. `npm run screens` takes screenshots of them.
import { subjects, type Subject } from './subjects'

/**
 * The checks in e2e/sweep/ that a page may fail, if there is a good reason. Uncaught errors are not in this
 * list, because they are never allowed.
 */
export type Difference =
  /** The page sends a request that no service of the simulator can handle. */
  | 'unanswered'
  /** The page is wider than a screen of 320 px. */
  | 'overflow'
  /** The page shows "undefined", "NaN" or "[object Object]". */
  | 'rawValue'
  /** The page is empty, or it is the not-found page. */
  | 'blank'
  /**
   * The page never finishes loading: a loading indicator stays visible, or the page keeps sending requests.
   */
  | 'restless'
  /** If the user types into the first field and goes back, the text is lost without a warning. */
  | 'lostInput'
  /** A part of the page cannot be used by people with poor sight or with a screen reader. */
  | 'barrier'
  /**
   * The page shows no error while the gateways are down. Pages that send no requests never fail this check.
   */
  | 'silent'
  /**
   * The page has no button for leaving it, or a back arrow that does nothing. The phone's back button must
   * still close the page.
   */
  | 'noBackButton'

export interface LauncherEntry {
  name: string
  /** The name of a Vant icon. */
  icon: string
  /** True for the few entries that people who are new to the product should see first. */
  isInTour?: true
  /**
   * True for pages that almost everybody opens many times a day. For these pages, e2e/sweep/ also checks that
   * nothing moves while they are loading.
   */
  isMainRoad?: true
  /**
   * The address of the page: "/<module>/<route>", with the query of the route. It can contain two
   * placeholders:
   * - ":token" at the end of the route stands for the user's token.
   * - "{business}" stands for the address of the first company's gateway. This address is encoded as Base64
   *   in the route, but not in the query.
   */
  path: string
  /**
   * The parameters that the native app passes to the page. A value like "{business}" is replaced by the
   * address of this gateway.
   */
  params?: Record<string, unknown>
  /** True for a page without its own title bar. The native app then shows one above the page. */
  hasNativeBar?: boolean
  /**
   * The identity that is signed in while the page is open. Needed for pages that not every user can open.
   * With `forMembers`, every user who belongs to a unit can open the page and stays signed in.
   */
  signedInAs?: string
  forMembers?: true
  /** The checks that this page may fail, each with the reason. */
  differs?: Partial<Record<Difference, string>>
}

export interface LauncherGroup {
  title: string
  subject: Subject
  /** The groups of a subject are sorted by this number, lowest first. */
  order: number
  entries: LauncherEntry[]
}

const files = import.meta.glob<LauncherGroup>('./entries/*.ts', { eager: true, import: 'default' })

const rankOf = ({ subject }: LauncherGroup) => Object.keys(subjects).indexOf(subject)

/** All groups of the home screen in their order. The `id` of a group is the name of its file. */
export const launcherGroups = Object.entries(files)
  .map(([file, group]) => ({ ...group, id: file.slice('./entries/'.length, -'.ts'.length) }))
  .sort((a, b) => rankOf(a) - rankOf(b) || a.order - b.order)
