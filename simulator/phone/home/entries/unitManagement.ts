import type { LauncherGroup } from '../launcher'

const unit = { enterpriseId: 'unit-1', enterpriseName: '青禾科技有限公司' }
const query = (values: Record<string, string>) => new URLSearchParams(values).toString()
const targetQuery = (values: object) => query({ targetQuery: JSON.stringify({ ...unit, ...values }) })

const usable = {
  silent: 'The form can be filled without its lists, which a tap on their rows asks for again.',
}

export default {
  title: '单位管理',
  subject: 'units',
  order: 4,
  entries: [
    { name: '机构及人员管理', isInTour: true, icon: 'cluster-o', path: '/enterprise/organManager' },
    {
      name: '两千人单位的机构',
      icon: 'friends-o',
      path: '/enterprise/organManager',
      signedInAs: 'identity-wuhao',
    },
    { name: '编辑机构', icon: 'edit', path: '/enterprise/editorgan?id=organ-sales' },
    { name: '推荐的机构模板', icon: 'apps-o', path: '/enterprise/oneKeyAddOrgan' },
    {
      name: '选择机构',
      icon: 'hotel-o',
      path: `/enterprise/selectOrgan?${query({ ...unit, sigleSelect: '1' })}`,
    },
    {
      name: '编辑人员',
      icon: 'contact-o',
      path: `/enterprise/edituserinfo?${targetQuery({ identityId: 'identity-liqiang' })}`,
    },
    {
      name: '添加人员',
      icon: 'add-o',
      path: `/enterprise/joinMember?${query({ ...unit, organId: 'organ-sales', organName: '销售部' })}`,
    },
    {
      name: '补全人员信息',
      differs: usable,
      icon: 'idcard',
      path: `/enterprise/fillUserInfo?${query({ index: '0', userName: '李小强', mobile: '13800000002' })}&${targetQuery({ organName: '销售部' })}`,
    },
    { name: '导入人员', icon: 'down', path: '/enterprise/importMember' },
    {
      name: '申请人信息',
      differs: usable,
      icon: 'user-o',
      path: `/enterprise/applyJoinUserInfo?${targetQuery({
        applyId: 'join-4',
        userId: 'user-xuning',
        userName: '许宁',
        userSex: '1',
        organId: 'organ-sales',
        organName: '销售部',
        postTypeId: 'post-type-unit-1-1',
        postTypeName: '员工',
      })}`,
    },
    { name: '选择好友', icon: 'friends-o', path: '/enterprise/addressbook?type=friend' },
    { name: '选择手机联系人', icon: 'phone-o', path: '/enterprise/addressbook' },
  ],
} satisfies LauncherGroup
