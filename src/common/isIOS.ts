/** Returns whether the page runs on an iPhone or iPad. The user agent of both contains "Mac OS". */
export const isIOS = () => /mac os/i.test(navigator.userAgent)
