import type { SelectedComponent } from '@/quorixMobile/form-engine/shared/applications/components'

/** One shortcut. */
export interface CommonModule {
  /** Of a saved one. */
  id?: string
  moduleId: string
  moduleName: string
  /** "5" application, "2" business unit, "4" business view, "3" board. */
  moduleType: string
  moduleImg?: string
  /** The server's code of what it opens. */
  modelId?: string
}

export interface CommonModuleUnit {
  enterpriseId: string
  enterpriseName?: string
  identityId: string
  businessDomainGatewayUrl?: string
  moduleList: CommonModule[]
}

const UNIT_TASKS = '2005'
const ALL_TASKS = '7001'
const TYPE_ORDER = ['5', '2', '3', '4']

export const componentOf = (module: CommonModule): Omit<SelectedComponent, 'componentSkipArgs'> => ({
  componentId: module.moduleId,
  componentName: module.moduleName,
  componentIcon: module.moduleImg,
  componentType: module.moduleType,
})

const moduleOf = (component: SelectedComponent): CommonModule => ({
  moduleId: component.componentId,
  moduleName: component.componentName,
  moduleType: component.componentType,
  moduleImg: component.componentIcon ?? '',
})

/** An id is unique only within its type. */
export const keyOf = ({ componentType, componentId }: SelectedComponent) => `${componentType}:${componentId}`

function rank({ moduleType }: CommonModule) {
  const place = TYPE_ORDER.indexOf(moduleType)
  return place < 0 ? TYPE_ORDER.length : place
}

/** What is saved for these ticks, each once. A shortcut that stays keeps all that the server gave it. */
export function modulesToSave(saved: CommonModule[], ticked: SelectedComponent[]): CommonModule[] {
  const known = new Map(saved.map((module) => [keyOf(componentOf(module)), module]))
  const chosen = new Map(ticked.map((one) => [keyOf(one), known.get(keyOf(one)) ?? moduleOf(one)]))
  const isUnchanged = chosen.size === known.size && [...known.keys()].every((key) => chosen.has(key))
  return isUnchanged ? [...known.values()] : [...chosen.values()].sort((a, b) => rank(a) - rank(b))
}

function undoneIn(summary: unknown): number {
  const count = (summary as { undoTaskCount?: unknown } | null | undefined)?.undoTaskCount
  return typeof count === 'number' ? count : 0
}

/** The undone tasks behind a shortcut; nothing for one that leads to no tasks. */
export function badgeOf(
  { modelId }: CommonModule,
  enterpriseId: string,
  tasksByUnit: Record<string, unknown>,
) {
  if (modelId === UNIT_TASKS) return undoneIn(tasksByUnit[enterpriseId])
  if (modelId !== ALL_TASKS) return undefined
  return Object.values(tasksByUnit).reduce<number>((sum, summary) => sum + undoneIn(summary), 0)
}
