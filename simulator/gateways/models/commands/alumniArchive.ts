// Commands for the alumni archive. They return the records of organisations, and the initial values of the
// form for a new person.
import type { ChildRecordRow } from '@/quorixMobile/foundation/types/record'
import type { OrganRecordRow } from '@/quorixMobile/membership/alumniOrgans/archiveLevels'
import { liveRecordsOf, recordOf, titleOf } from '../../records/recordStore'
import type { ModelCommand } from '../commands'

export default {
  archiveOrgans: (db, { menuId, parentId }: { menuId: string; parentId: string }): OrganRecordRow[] =>
    liveRecordsOf(db, menuId)
      .filter((record) => (record.parentId ?? '') === parentId)
      .map((record) => ({ id: record.id, keywordValue: titleOf(db, record), menuId })),

  archiveSchooling: (db, { businessId }: { businessId: string }): ChildRecordRow[] => [
    {
      menuId: 'menu-schooling',
      businessData: { input_class: titleOf(db, recordOf(db, businessId)), input_organ: businessId },
    },
  ],
} satisfies Record<string, ModelCommand<never>>
