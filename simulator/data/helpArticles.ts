// Help articles that users open themselves. Every type of button appears in at least one of them.
import type { H5HelpConfig } from '@/quorixMobile/foundation/api/helpApi'

const SHARE = { buttonName: '分享给同事', buttonType: '6' }

export const helpArticles: [code: string, article: H5HelpConfig][] = [
  [
    'setting_company_card',
    {
      titleName: '如何设置企业名片',
      titleShow: '1',
      h5Content:
        '<p>企业名片是单位对外的第一张脸：客户、应聘者和合作伙伴都会从这里认识你们。</p>' +
        '<h4>一、准备内容</h4><ol><li>一张横向的封面图，宽度不小于 1080 像素。</li><li>一句话介绍，不超过 40 个字。</li><li>联系电话、地址和官方网站。</li></ol>' +
        '<h4>二、在电脑端设计</h4><ol><li>用管理员账号登录管理后台。</li><li>打开“企业设置”，选择“企业名片”。</li><li>选一个模板，替换图片和文字，点“发布”。</li></ol>' +
        '<p>发布后，手机端的企业名片立即更新，同事们都可以分享它。</p>',
      buttonJson: JSON.stringify([SHARE, { buttonName: '帮助中心', buttonType: '3' }]),
    },
  ],
  [
    'setting_customer_service',
    {
      titleName: '如何设置企业客服',
      titleShow: '0',
      h5Content:
        '<p>设置客服以后，访客可以在企业名片里直接打电话或在线咨询。</p><ol><li>打开“客服管理”，填写客服名称、电话和在线时间。</li><li>选择客服人员，他们会收到访客的消息。</li><li>在电脑端的“企业设置”里发布客服页面。</li></ol>',
      buttonJson: JSON.stringify([SHARE, { buttonName: '查看我的任务', buttonType: '5' }]),
    },
  ],
  [
    'organ_help',
    {
      titleName: '如何设置组织机构',
      titleShow: '1',
      h5Content:
        '<p>组织机构决定谁能看到什么、审批走到哪里。建议先建一级部门，再逐级补充。</p><ul><li><b>部门</b>：有固定人员的团队，例如销售部。</li><li><b>岗位</b>：同一部门里的职责，例如区域经理。</li><li><b>成员</b>：用手机号邀请，加入后自动归到所选部门。</li></ul>',
      buttonJson: JSON.stringify([
        { buttonName: '设置组织机构', buttonType: '1' },
        { buttonName: '创建单位', buttonType: '2' },
        { buttonName: '工作日历', buttonType: '4' },
        SHARE,
      ]),
    },
  ],
]
