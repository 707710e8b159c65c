import { defineService, ok } from '../service'

const texts: Record<string, { helpName: string; helpContent: string } | undefined> = {
  registry_private_deployment_h5: {
    helpName: '如何独立部署',
    helpContent:
      '<p>独立部署时，业务系统装在你自己的服务器上，数据由你保管。</p><ol><li>在电脑上打开下载中心，下载安装包和安装说明。</li><li>准备一台 8 核 16 GB 以上、有固定地址的服务器。</li><li>安装完成后，用本账号登录服务器上的管理页面，创建你的单位。</li></ol><p>需要协助时，请联系客服。</p>',
  },
}

export default defineService('help', (app) => {
  app.post('/basic/unauth/help/config/query', async (c) => {
    const { helpCode } = await c.req.json<{ helpCode: string }>()
    return ok(texts[helpCode])
  })
})
