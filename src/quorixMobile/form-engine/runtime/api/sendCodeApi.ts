import { address } from '@/common/http/address'
import { businessRequest } from '../../../foundation/http/clients'

export const sendValidateCode = async (mobile: string) =>
  businessRequest.post(address`/basic/auth/user/enterprise/sendValidateCode/${mobile}`)

/** Answers something truthy when the code is right. */
export const verifyMsmValidateCode = (body: { mobile: string; validateCode: string }) =>
  businessRequest.post('/basic/auth/user/enterprise/verifyMsmValidateCode', body)
