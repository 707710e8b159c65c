// Requests whose address stands in a menu's or a button's configuration.
// The clients send the token only to the platform's own gateways, whatever the address says.
import { businessRequest, pageRequest } from '../http/clients'

/** The values that a form starts with. */
export const getByUrl = <Data = unknown>(url: string, params?: object) =>
  businessRequest.get<Data>(url, params, { keepsNull: true })

export const postByUrl = <Data = unknown>(url: string, body?: object) => pageRequest.post<Data>(url, body)
