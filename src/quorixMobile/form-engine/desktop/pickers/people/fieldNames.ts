// How the entries of a field read.
import type { SelectedOrgan, SelectedUser, SelectedUserOrgan } from '@/common/types/people'
import type { WidgetState } from '../../useWidget'
import type { PickerRole } from './settings'

export interface PeopleOptions {
  selectType?: string
  dataSource?: string
  organType?: string
  /** One line of text in place of tags. */
  showText?: boolean
  /** People and organisations are named by their path. */
  isAllPath?: boolean
  isRole?: boolean
  userRoleList?: PickerRole[]
}

type State = WidgetState<PeopleOptions>

const LONGEST_PATH = 15

/** The beginning of a path that is too long for its place. */
export const shortPath = (path: string, length = LONGEST_PATH) =>
  path.length > length ? `${path.slice(0, length)}...` : path

/** Only a field that can be changed has the line; otherwise its entries stand apart. */
const isLine = ({ options, isLocked }: State) => options.showText && !isLocked

const withRole = (name: string, roleName: string | undefined, state: State) =>
  state.options.isRole && roleName && !isLine(state) ? `${name}(${roleName})` : name

export function userName({ userName: name, userNames, roleName }: SelectedUser, state: State) {
  const path = state.options.isAllPath && userNames
  if (path && isLine(state)) return shortPath(path)
  return withRole(path || name, roleName, state)
}

export const userOrganName = ({ name, roleName }: SelectedUserOrgan, state: State) =>
  withRole(name, roleName, state)

export const organPath = ({ organNames, organName }: SelectedOrgan, { options }: State) =>
  (options.isAllPath && organNames) || organName

export const organName = (organ: SelectedOrgan, state: State) =>
  state.options.isAllPath ? shortPath(organPath(organ, state)) : organ.organName
