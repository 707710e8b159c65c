import { createClient } from '@/common/http/client'
import { TransportFailure } from '@/common/http/failure'
import { settings } from '@/common/settings'
import { useAppStore } from '../store/appStore'
import { mainPolicy, type RequestOptions } from './policy'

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

/** Sends requests to the message gateway. */
export const messageRequest = createClient(() => useAppStore().messageUrl, mainPolicy)
