/**
 * Texts and addresses that this edition of the app has configured, by path. For every other path, pages use
 * their default text.
 */
export const dynamicConfig: Record<string, string> = {
  'xygl.children.fwxy.content': 'https://documents.example/service',
  'xygl.children.yscl.content': 'https://documents.example/privacy',
  'zcym.children.firstTitle.content': '欢迎注册沃川通',
  'developmentInfo.children.iosLink.content': 'https://store.example/app',
  'developmentInfo.children.kfsmc.content': '青禾科技有限公司',
  'developmentInfo.children.kfsjj.content': 'https://documents.example/about',
}
