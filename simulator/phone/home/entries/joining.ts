import { withQuery } from '@/common/http/address'
import { inviteList, sampleInvitation } from '../../../data/inviteParams'
import { COMPANY } from '../../../world/seeds/units'
import type { LauncherGroup } from '../launcher'

const ending = { noBackButton: 'It is left by its one button, which also closes the pages before it.' }

const application = {
  enterpriseName: '青禾科技有限公司',
  organName: '产品研发部',
  userPostTypeName: '员工',
  applyReason: '下周一入职',
}

const place = { enterpriseId: COMPANY, organId: 'organ-product', postTypeId: `post-type-${COMPANY}-1` }

export default {
  title: '加入单位',
  subject: 'units',
  order: 2,
  entries: [
    { name: '搜索单位', icon: 'search', path: '/enterprise/joinOrgan' },
    {
      name: '搜索校友会',
      icon: 'friends-o',
      path: '/enterprise/joinOrgan?type=xiaoyou&enterpriseCategory=E004',
    },
    {
      name: '加入指定单位',
      icon: 'hotel-o',
      path: '/enterprise/joinOrgan?enterpriseId=unit-5',
      signedInAs: 'identity-xuning',
    },
    {
      name: '校友用户加入',
      icon: 'medal-o',
      path: '/enterprise/joinOrgan?type=xiaoyou_user&enterpriseId=unit-2',
      signedInAs: 'identity-xuning',
    },
    {
      name: '填写申请信息',
      icon: 'edit',
      path: `${withQuery('/enterprise/joinCompleteOrgan', { ...application, ...place })}&domainGatewayUrl={business}`,
      signedInAs: 'identity-xuning',
    },
    {
      name: '申请已提交',
      icon: 'passed',
      path: withQuery('/enterprise/approval', application),
      signedInAs: 'identity-xuning',
      differs: ending,
    },
    {
      name: '已直接加入',
      icon: 'checked',
      path: withQuery('/enterprise/approval', { ...application, identityId: 'identity-new' }),
      signedInAs: 'identity-xuning',
      differs: ending,
    },
    {
      name: '单位的邀请',
      icon: 'envelop-o',
      path: '/enterprise/addconfirm',
      params: { inviteList },
      signedInAs: 'identity-hejing',
      differs: { noBackButton: 'The user has to answer before they enter the app.' },
    },
    {
      name: '同事的邀请',
      icon: 'invitation',
      path: '/mobile/invitejoin',
      params: sampleInvitation,
      signedInAs: 'identity-xuning',
    },
    { name: '我申请过的单位', icon: 'records-o', path: '/mobile/myApplyJoinList' },
    {
      name: '没有申请',
      icon: 'description',
      path: '/mobile/myApplyJoinList',
      signedInAs: 'identity-liqiang',
    },
  ],
} satisfies LauncherGroup
