import { settings } from '@/common/settings'
import { storageImageUrl } from '@/common/storage/fileAddresses'
import { getCategoryTemplateList, type UnitCategory } from '@/shell/api/unitRegistryApi'
import { dataOf, useReading } from '@/shell/read/useReading'

const withPicture = (category: UnitCategory): UnitCategory => ({
  ...category,
  icon: storageImageUrl(settings.registryUrl, category.icon),
})

/** The kinds of unit that can be created; `icon` is the address of the picture. */
export const useCategories = (failureText?: string) =>
  useReading(async () => (dataOf(await getCategoryTemplateList()) ?? []).map(withPicture), failureText)
