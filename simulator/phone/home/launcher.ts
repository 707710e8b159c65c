// To put a subject on the home screen, add one file to entries/ whose default export is a `LauncherGroup`.

export interface LauncherEntry {
  name: string
  /** The name of one of the mobile kit's icons. */
  icon: string
  /** "/<module>/<route>", with the route's query. */
  path: string
  /** What the page finds as `params` in the shell's user record. */
  params?: Record<string, unknown>
  /** For a page without a title bar of its own. */
  hasNativeBar?: boolean
}

export interface LauncherGroup {
  title: string
  /** Lower comes first. */
  order: number
  entries: LauncherEntry[]
}

export const launcherGroups = Object.values(
  import.meta.glob<LauncherGroup>('./entries/*.ts', { eager: true, import: 'default' }),
).sort((a, b) => a.order - b.order)
