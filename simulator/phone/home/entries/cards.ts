import { receivedCard } from '../../../data/addressBook'
import { asMember } from '../asMember'
import type { LauncherGroup } from '../launcher'

const card = encodeURIComponent(JSON.stringify(receivedCard))

export default {
  title: '名片',
  subject: 'contacts',
  order: 4,
  entries: [
    {
      name: '我的名片',
      icon: 'idcard',
      path: '/quorixMobile/nativeload/card',
      ...asMember,
    },
    {
      name: '三十张名片',
      icon: 'credit-pay',
      path: '/quorixMobile/nativeload/card',
      signedInAs: 'identity-wuhao',
    },
    {
      name: '没有单位',
      icon: 'user-o',
      path: '/quorixMobile/nativeload/card',
      signedInAs: 'identity-hejing',
    },
    {
      name: '同事的名片',
      icon: 'contact-o',
      path: '/quorixMobile/nativeload/personalCard/unit-1/card-liqiang',
      signedInAs: 'identity-wangfang',
    },
    {
      name: '当前名片',
      icon: 'manager-o',
      path: '/quorixMobile/nativeload/currentPersonalCard/card-wangfang',
      signedInAs: 'identity-wangfang',
    },
    {
      name: '图片名片',
      icon: 'photo-o',
      path: '/quorixMobile/nativeload/currentPersonalCard/card-picture',
      signedInAs: 'identity-wangfang',
    },
    { name: '名片夹', icon: 'column', path: '/pieces/cardHolder' },
    {
      name: '通讯录我的名片',
      icon: 'user-circle-o',
      path: '/quorixMobile/nativeload/addressBookMyCardList',
      ...asMember,
    },
    {
      name: '收到的名片',
      icon: 'envelop-o',
      path: `/quorixMobile/nativeload/addressBookAddCard?isEnterpriseCard=true&isEdit=false&formData=${card}`,
      signedInAs: 'identity-liqiang',
    },
    {
      name: '添加名片',
      icon: 'add-o',
      path: '/quorixMobile/nativeload/addressBookAddCard?isEnterpriseCard=false&isEdit=true&formData=%7B%7D',
      ...asMember,
    },
    {
      name: '制作我的名片',
      icon: 'edit',
      path: '/quorixMobile/nativeload/addressBookAddCard?isEnterpriseCard=true&isEdit=true&saveToEnterpriseType=true&formData=%7B%7D',
      ...asMember,
    },
  ],
} satisfies LauncherGroup
