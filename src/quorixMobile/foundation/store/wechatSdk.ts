import wx from 'weixin-js-sdk'
import type { WechatSignature } from '../api/session'

/** Configures the WeChat SDK, and waits until it is ready. Outside WeChat, the promise never resolves. */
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

/**
 * Sets what users share when they share this page with WeChat's own menu: only the link, without a title or a
 * picture.
 */
export function setWechatShareLink(link: string): void {
  const shared = { title: '', desc: '', imgUrl: '', link, success() {} }
  wx.updateAppMessageShareData(shared)
  wx.updateTimelineShareData(shared)
}
