// The texts that a form field displays for people and organisations.
import type { SelectedOrgan, SelectedUser, SelectedUserOrgan } from '@/common/types/people'
import type { WidgetState } from '../../useWidget'
import type { PickerRole } from './settings'

export interface PeopleOptions {
  selectType?: string
  dataSource?: string
  organType?: string
  /** If set, all entries are displayed in one line of text instead of tags. */
  showText?: boolean
  /** If set, each name includes the path of the organisations above it. */
  isAllPath?: boolean
  isRole?: boolean
  userRoleList?: PickerRole[]
}

export type PeopleState = WidgetState<PeopleOptions>

const LONGEST_PATH = 15

/** Shortens a long path to its beginning. */
export const shortPath = (path: string, length = LONGEST_PATH): string =>
  path.length > length ? `${path.slice(0, length)}...` : path

/**
 * Returns true if the entries are displayed in one line of text. Always false for a field that the user may
 * not change.
 */
const isLine = ({ options, isLocked }: PeopleState) => options.showText && !isLocked

const withRole = (name: string, roleName: string | undefined, state: PeopleState) =>
  state.options.isRole && roleName && !isLine(state) ? `${name}(${roleName})` : name

export function userName({ userName: name, userNames, roleName }: SelectedUser, state: PeopleState): string {
  const path = state.options.isAllPath && userNames
  if (path && isLine(state)) return shortPath(path)
  return withRole(path || name, roleName, state)
}

export const userOrOrganName = ({ name, roleName }: SelectedUserOrgan, state: PeopleState): string =>
  withRole(name, roleName, state)

export const organPath = ({ organNames, organName }: SelectedOrgan, { options }: PeopleState): string =>
  (options.isAllPath && organNames) || organName

export const organName = (organ: SelectedOrgan, state: PeopleState): string =>
  state.options.isAllPath ? shortPath(organPath(organ, state)) : organ.organName
