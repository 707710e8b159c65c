// The requests with which the pickers load and search people and organisations. Each kind of picker uses
// different requests.
import { trustGateways } from '@/common/http/trustedGateways'
import { ORGAN, PERSON } from '@/common/types/people'
import { useAppStore } from '../../../../foundation/store/appStore'
import {
  getOrganUserTree,
  searchUser,
  type LevelQuery,
  type PickerTreeNode,
} from '../../../runtime/api/peopleApi'
import * as api from '../../../runtime/api/unitPeopleApi'
import { STAFF_DIRECTORY } from '../../../shared/people/useUnitTree'
import type { OrganSelectSettings, UserOrganSelectSettings, UserSelectSettings } from './settings'

export interface PickerNode extends PickerTreeNode {
  /** True for the units at the top of the tree. */
  isUnit?: boolean
  /** The business gateway of the node's unit. If omitted, this is the gateway of the current unit. */
  gateway?: string
}

type Answer = Promise<{ data: PickerNode[] | null }>

export interface PeopleSource {
  loadUnits: () => Promise<PickerNode[]>
  loadLevel: (organ: PickerNode) => Answer
  find: (keyword: string) => Answer
}

async function loadOwnUnits(): Promise<PickerNode[]> {
  const { data } = await api.getUserEnterpriseList()
  return (data ?? []).map(({ id, organName: name }) => ({ id, name, type: ORGAN, isUnit: true }))
}

async function loadRegisteredUnits(): Promise<PickerNode[]> {
  const units = (await api.queryMyEnterpriseList()).data ?? []
  trustGateways(...units.map(({ businessDomainGateway }) => businessDomainGateway))
  return units.map(({ enterpriseId: id, enterpriseName: name, businessDomainGateway: gateway }) => ({
    id,
    name,
    gateway,
    type: ORGAN,
    isUnit: true,
  }))
}

/** Loads what is directly below an organisation, or searches the whole directory. */
const queryDirectory = (
  dataSource: string | undefined,
  query: ({ organId: string } | { keyword: string }) &
    Pick<LevelQuery, 'queryType' | 'organType' | 'withAuth'>,
) =>
  getOrganUserTree('', {
    dataSource: dataSource || STAFF_DIRECTORY,
    enterpriseId: useAppStore().userInfo?.enterpriseId,
    ...query,
  })

const findInUnit = (keyword: string) => searchUser('', undefined, keyword)

/**
 * Returns the requests for a picker that offers only people. With the source "scene", the tree contains the
 * organisations that the user may see. In a form, it contains the directory of the field. `outPermit` ignores
 * the user's rights in both cases.
 */
export function peopleSource(settings: UserSelectSettings): PeopleSource {
  const { source, dataSource, outPermit = false, userType } = settings
  const isByUser = userType === '2'
  const findUsers = outPermit ? api.searchUserWithoutPermission : findInUnit
  const loadUnits = isByUser ? loadRegisteredUnits : loadOwnUnits
  const withAuth = !outPermit

  if (source === 'scene') {
    const ask = outPermit
      ? api.getUserOrganTreeWithoutPermit
      : (id: string, gateway?: string) => api.getUserOrganTree(id, undefined, gateway)
    return { loadUnits, loadLevel: ({ id, gateway }) => ask(id, gateway), find: findUsers }
  }

  const findInDirectory = (keyword: string) =>
    queryDirectory(dataSource, { keyword, queryType: '2', withAuth })
  return {
    loadUnits,
    loadLevel: ({ id }) => queryDirectory(dataSource, { organId: id, queryType: '2', withAuth }),
    find: isByUser ? findUsers : findInDirectory,
  }
}

/** The requests for the picker in which the user adds favourite contacts. */
export const contactSource: PeopleSource = {
  loadUnits: loadOwnUnits,
  loadLevel: ({ id }) => api.getUserOrganTree(id),
  find: api.searchPeopleInAllUnits,
}

const onlyOrgans = async (answer: Answer) => {
  const { data } = await answer
  return { data: (data ?? []).filter(({ type }) => type === ORGAN) }
}

type OrganSource = Pick<OrganSelectSettings, 'source' | 'dataSource' | 'organType'>

/** Returns the requests for a picker that offers only organisations. */
export function organTreeSource({ source, dataSource, organType = '' }: OrganSource) {
  const loadLevel = (organ: PickerNode) =>
    source === 'scene'
      ? api.getUserOrganTree(organ.id, { organType })
      : queryDirectory(dataSource, { organId: organ.id, queryType: '1', organType })
  return { loadUnits: loadOwnUnits, loadLevel: (organ: PickerNode) => onlyOrgans(loadLevel(organ)) }
}

/** Returns the requests for a picker that offers both people and organisations. */
export function userOrOrganSource({ dataSource, organType = '' }: UserOrganSelectSettings): PeopleSource {
  return {
    loadUnits: loadOwnUnits,
    loadLevel: ({ id }) => queryDirectory(dataSource, { organId: id, queryType: '2', organType }),
    find: findInUnit,
  }
}

/** Loads all people who belong to an organisation or to one below it. */
export async function loadSubtreeMembers({ id, gateway }: PickerNode): Promise<PickerNode[]> {
  const { data } = await api.getAllUserByOrganId(id, gateway)
  return (data ?? []).map((member) => ({
    id: member.identityId,
    userId: member.id,
    name: member.userName,
    photo: member.photo,
    type: PERSON,
  }))
}
