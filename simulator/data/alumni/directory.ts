import type { ContactSearchConfig } from '@/common/org/nonStaffApi'
import { NON_STAFF } from '../../world/types'
import { ALUMNI } from '../../world/units'

interface DirectorySetUp extends ContactSearchConfig {
  enterpriseId: string
  dataSource: string
}

/** The directories that somebody has set up. The others can be leafed through, but not searched. */
export const directories: DirectorySetUp[] = [
  {
    enterpriseId: ALUMNI,
    dataSource: NON_STAFF,
    titleName: '明德校友录',
    instantRoute: 'alumnus',
    modelId: 'model-alumni',
    businessCategoryId: 'category-alumni',
    configCommand: 'alumniSearch',
    optionCommand: 'alumniOptions',
    queryCommand: 'alumniMembers',
    detailCommand: 'alumnusRecord',
    applyDetailCommand: 'alumnusApplicant',
    detailTitleName: '校友信息',
    inviteModelId: 'model-alumni-invitation',
  },
]
