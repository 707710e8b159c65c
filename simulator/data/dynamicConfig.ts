/** The texts that an edition of the app configures, by their dotted paths. Pages have defaults for the rest. */
export const dynamicConfig: Record<string, string> = {
  'xygl.children.fwxy.content': 'https://documents.example/service',
  'xygl.children.yscl.content': 'https://documents.example/privacy',
  'zcym.children.firstTitle.content': '欢迎注册沃川通',
  'developmentInfo.children.iosLink.content': 'https://store.example/app',
  'developmentInfo.children.kfsmc.content': '青禾科技有限公司',
  'developmentInfo.children.kfsjj.content': 'https://documents.example/about',
}
