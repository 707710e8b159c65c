import { createClient } from '@/common/http/client'
import { Refusal, TransportFailure } from '@/common/http/failure'
import type { HttpRequest } from '@/common/http/transport'
import { settings } from '@/common/settings'
import { useAppStore } from '../store/appStore'
import { mainPolicy, SYSTEM_ERROR, type RequestOptions } from './policy'

export interface PageRequestOptions extends RequestOptions {
  /** A transport failure sets the store's network state instead of showing a toast. */
  alertErrorPage?: boolean
}

export const businessGateway = () => useAppStore().businessUrl

export const businessRequest = createClient(businessGateway, mainPolicy)
export const registryRequest = createClient(() => settings.registryUrl, mainPolicy)
export const helpCenterRequest = createClient(() => useAppStore().helpCenterUrl, mainPolicy)

export const pageRequest = createClient<PageRequestOptions>(businessGateway, {
  ...mainPolicy,
  report(failure, options) {
    if (options.alertErrorPage && failure instanceof TransportFailure)
      useAppStore().setNetworkType(failure.networkType)
    else mainPolicy.report(failure, options)
  },
})

const messageClient = createClient(() => useAppStore().messageUrl, mainPolicy)

/** Unlike the other clients, a refusal fails with its bare text. */
export const messageRequest = <Data = unknown>(request: HttpRequest & RequestOptions) =>
  messageClient<Data>(request).catch((failure: unknown) => {
    throw failure instanceof Refusal ? failure.message || SYSTEM_ERROR : failure
  })
