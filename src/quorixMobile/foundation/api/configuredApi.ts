// Requests to addresses that an administrator has configured for a menu or a button. Such an address may
// belong to another server. The user's token is only sent to the platform's own gateways.
import { businessRequest, pageRequest } from '../http/clients'
import type { RequestOptions } from '../http/policy'

/** Loads the initial data of a form, such as default values and the options of its fields. */
export const getByUrl = <Data = unknown>(url: string, params?: object) =>
  businessRequest.get<Data>(url, params, { keepsNull: true })

export const postByUrl = <Data = unknown>(url: string, body?: object, options?: RequestOptions) =>
  pageRequest.change<Data>(url, body, { again: 'same', ...options })
