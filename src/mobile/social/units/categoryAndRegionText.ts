import type { FollowedUnit } from '../../api/addressBookService'

/** Returns the category and the region of a unit, such as "学校 | 浙江省/杭州市/西湖区". */
export function categoryAndRegionText({
  enterpriseCategoryName = '',
  provinceName,
  cityName,
  districtName,
}: FollowedUnit): string {
  const province = provinceName ? (enterpriseCategoryName && ' | ') + provinceName : ''
  return (
    enterpriseCategoryName +
    province +
    (cityName ? `/${cityName}` : '') +
    (districtName ? `/${districtName}` : '')
  )
}
