import { createClient } from '@/common/http/client'
import { Refusal, TransportFailure } from '@/common/http/failure'
import type { HttpRequest } from '@/common/http/transport'
import { settings } from '@/common/settings'
import { useAppStore } from '../store/appStore'
import { mainPolicy, SYSTEM_ERROR, type RequestOptions } from './policy'

export interface PageRequestOptions extends RequestOptions {
  /**
   * If true, no message appears when the network fails. The page can read the kind of failure from
   * `networkType` in the store.
   */
  alertErrorPage?: boolean
}

export const businessGateway = (): string => useAppStore().businessUrl

/** Sends requests to the business gateway of the user's unit. */
export const businessRequest = createClient(businessGateway, mainPolicy)
/** Sends requests to the central registry. */
export const registryRequest = createClient(() => settings.registryUrl, mainPolicy)
export const helpCenterRequest = createClient(() => useAppStore().helpCenterUrl, mainPolicy)

/** Same as `businessRequest`, but with the option `alertErrorPage`. */
export const pageRequest = createClient<PageRequestOptions>(businessGateway, {
  ...mainPolicy,
  report(failure, options) {
    if (options.alertErrorPage && failure instanceof TransportFailure)
      useAppStore().setNetworkType(failure.networkType)
    else mainPolicy.report(failure, options)
  },
})

const messageClient = createClient(() => useAppStore().messageUrl, mainPolicy)

/**
 * Sends requests to the message gateway. If the server rejects a request, the promise rejects with the error
 * text. The other clients reject with a `Refusal` object.
 */
export const messageRequest = <Data = unknown>(request: HttpRequest & RequestOptions) =>
  messageClient<Data>(request).catch((failure: unknown) => {
    throw failure instanceof Refusal ? failure.message || SYSTEM_ERROR : failure
  })
