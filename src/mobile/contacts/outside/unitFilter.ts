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

/**
 * Converts the path that the user has chosen in a dictionary into search criteria. A level without a choice
 * becomes an empty text, which does not limit the search.
 */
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
