import type { RegistryDictItem } from '@/smallModules/api/unitRegistryApi'
import type { UnitFilter } from '../../api/addressBookService'

export const NO_FILTER: UnitFilter = {
  enterpriseName: '',
  enterpriseCategory: '',
  industryCategory1: '',
  industryCategory2: '',
  province: '',
  city: '',
  district: '',
}

const valuesOf = (path: RegistryDictItem[]) => path.map(({ value }) => value)

/** What a chosen path through a dictionary filters by. Levels below the choice filter nothing. */
export const filterOfPath = {
  location(path: RegistryDictItem[]) {
    const [province = '', city = '', district = ''] = valuesOf(path)
    return { province, city, district }
  },
  industry_category(path: RegistryDictItem[]) {
    const [industryCategory1 = '', industryCategory2 = ''] = valuesOf(path)
    return { industryCategory1, industryCategory2 }
  },
}
