/**
 * Texts and URLs that are configured for this branding of the app. The key is a path in the configuration. If
 * a path is missing here, pages use their default text.
 */
export const dynamicConfig: Record<string, string> = {
  'xygl.children.fwxy.content': 'https://documents.example/service',
  'xygl.children.yscl.content': 'https://documents.example/privacy',
  'zcym.children.firstTitle.content': '欢迎注册沃川通',
  'developmentInfo.children.iosLink.content': 'https://store.example/app',
  'developmentInfo.children.kfsmc.content': '青禾科技有限公司',
  'developmentInfo.children.kfsjj.content': 'https://documents.example/about',
}
