import { queryApplyDetailsById, type JoinRequest } from '@/quorixMobile/foundation/api/registryApi'

const WAITING = '1'

export const isWaiting = (application?: JoinRequest | null) => application?.applyStatus === WAITING

/** Whether an application to join has been decided on, by whichever try. */
export const isDecided = async (applyId: string) => !isWaiting((await queryApplyDetailsById(applyId)).data)
