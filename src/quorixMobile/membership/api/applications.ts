import { queryApplyDetailsById, type JoinRequest } from '@/quorixMobile/foundation/api/registryApi'

const WAITING = '1'
export const ACCEPTED = '2'
export const REFUSED = '3'

export const isWaiting = (application?: JoinRequest | null) => application?.applyStatus === WAITING

/** Whether an application to join has been decided on in this way, by whichever try. */
export const isDecided = async (applyId: string, status: typeof ACCEPTED | typeof REFUSED) =>
  (await queryApplyDetailsById(applyId)).data?.applyStatus === status
