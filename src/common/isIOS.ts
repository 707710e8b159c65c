/** The web views of iPhone and iPad both name "Mac OS". */
export const isIOS = () => /mac os/i.test(navigator.userAgent)
