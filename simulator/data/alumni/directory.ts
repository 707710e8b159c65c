import type { ContactSearchConfig } from '@/common/org/nonStaffApi'
import { NON_STAFF } from '../../world/types'
import { ALUMNI } from '../../world/units'

interface DirectorySetUp extends ContactSearchConfig {
  enterpriseId: string
  dataSource: string
}

/**
 * The directories (lists of people, such as alumni) for which an administrator has set up a search. In all
 * other directories, users can open one level after another, but cannot search.
 */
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
