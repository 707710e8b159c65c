import type { H5HelpConfig } from '@/quorixMobile/foundation/api/helpApi'
import { helpArticles } from '../../data/helpArticles'
import { defineService, ok } from '../service'

const articles = new Map<string, H5HelpConfig>([
  [
    'app_no_download_web',
    {
      titleName: '暂未开通',
      h5Content:
        '<h3>该功能暂未开通</h3><p>你所在的单位还没有为你开通这项功能。</p>' +
        '<p>如需使用，请联系单位管理员，在电脑端的“应用管理”中为你授权。</p>',
    },
  ],
  [
    'recueillir_category',
    {
      titleName: '工作汇集',
      h5Content:
        '<p>与你有关的业务、任务、节点和消息都汇集在这里。</p><p>向左滑动一条内容，可以置顶或移除；点标签栏右侧的“+”，可以建立自己的标签。</p>',
    },
  ],
  ['detail_relation', { titleName: '关联业务', h5Content: '<p>与这条记录关联的业务会显示在这里。</p>' }],
  ['detail_wander', { titleName: '流转', h5Content: '<p>发起任务、审批或沟通后，可以在这里查看进展。</p>' }],
  ['detail_report', { titleName: '报告结果', h5Content: '<p>这条记录的报告、总结和评论会显示在这里。</p>' }],
  [
    'app-home-menu-index-mobile',
    { titleName: '功能列表', h5Content: '<p>管理员为应用添加的功能会按分组显示在这里。</p>' },
  ],
  [
    'app-home-guide-mobile',
    { titleName: '业务导览', h5Content: '<p>业务导览用一张图说明各项功能的先后关系，可在电脑端绘制。</p>' },
  ],
  [
    'app-home-data-flow-mobile',
    { titleName: '数据视图', h5Content: '<p>数据视图把相互关联的记录放在一起查看，可在电脑端创建。</p>' },
  ],
  [
    'recueillir_search',
    {
      titleName: '设置推荐内容',
      h5Content: '<p>选好条件后点“保存并搜索”，推荐列表会记住它们。以前保存的条件在“筛选历史”里。</p>',
    },
  ],
  ...helpArticles,
])

export default defineService('registry', (app) => {
  app.get('/registry/unauth/helpconfig/getH5HelpConfigByCode/:code', (c) =>
    ok(articles.get(c.req.param('code'))),
  )
})
