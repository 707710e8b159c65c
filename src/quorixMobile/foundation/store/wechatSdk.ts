import wx from 'weixin-js-sdk'
import type { WechatSignature } from '../api/session'

/** Resolves when the SDK reports ready, which it does only inside WeChat. */
export function configureWechatSdk({
  appId,
  timestamp,
  nonceStr,
  signature,
}: WechatSignature): Promise<void> {
  wx.config({
    debug: false,
    appId,
    timestamp,
    nonceStr,
    signature,
    jsApiList: ['updateAppMessageShareData', 'updateTimelineShareData'],
    openTagList: ['wx-open-launch-app'],
  })
  return new Promise((resolve) => wx.ready(resolve))
}

/** What a reader passes on from WeChat's own menu: the bare address. */
export function shareWechatLink(link: string): void {
  const shared = { title: '', desc: '', imgUrl: '', link, success() {} }
  wx.updateAppMessageShareData(shared)
  wx.updateTimelineShareData(shared)
}
