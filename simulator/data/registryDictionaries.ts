/*
 * Builds one flat list of the choices for industry, company size and location. Entries of the
 * three dictionaries are told apart by `dictionary`, and the trees inside them are expressed by
 * `parent`, which holds the `value` of the entry above. Industries and sizes get codes from their
 * positions, while locations are taken from `regions` and adapted.
 */
import type { RegistryDictionary, RegistryDictItem } from '@/smallModules/api/unitRegistryApi'
import { regions } from './regions'

interface Entry extends RegistryDictItem {
  dictionary: RegistryDictionary
  /** The `value` of the parent entry. Empty on the top level. */
  parent: string
}

const industryNames: [name: string, below: string[]][] = [
  ['信息技术', ['软件和信息技术服务', '互联网服务', '电信']],
  ['制造', ['通用设备制造', '专用设备制造', '食品制造', '纺织服装']],
  ['商贸', ['批发和零售', '电子商务', '进出口']],
  ['教育', ['学前教育', '中小学教育', '职业培训']],
  ['交通物流', ['交通运输和仓储', '快递']],
  ['建筑', ['房屋建筑', '装饰装修', '安装工程']],
  ['其他行业', []],
]

/**
 * The first category becomes 'I10' and its children 'I101', 'I102' and so on. Reordering the names
 * changes codes that the registered units use. Those units read a category from two characters,
 * which only works for up to nine categories.
 */
const industries = industryNames.flatMap(([label, below], index): Omit<Entry, 'dictionary'>[] => {
  const value = `I${index + 1}0`
  const children = below.map((name, place) => ({
    label: name,
    value: `${value}${place + 1}`,
    leaf: true,
    parent: value,
  }))
  return [{ label, value, leaf: !below.length, parent: '' }, ...children]
})

const scales = ['1-19人', '20-99人', '100-499人', '500-999人', '1000人以上']

/**
 * The registry has no districts for this city. So users only choose a province and a city here, and no
 * district.
 */
const CITY_WITHOUT_DISTRICTS = '441900'

/**
 * `regions` decides on `leaf` before the districts are filtered out here, so the city that loses
 * them has to be marked as a leaf explicitly.
 */
const areas = () =>
  regions()
    .filter(({ parent }) => parent !== CITY_WITHOUT_DISTRICTS)
    .map(({ label, value, leaf, parent }) => ({
      label,
      value,
      leaf: leaf || value === CITY_WITHOUT_DISTRICTS,
      parent,
    }))

export const registryDictionaries = (): Entry[] => [
  ...industries.map((entry) => ({ ...entry, dictionary: 'industry_category' as const })),
  ...scales.map((label, index) => ({
    label,
    value: `S${index + 1}`,
    leaf: true,
    parent: '',
    dictionary: 'enterprise_scale' as const,
  })),
  ...areas().map((entry) => ({ ...entry, dictionary: 'location' as const })),
]
