import type { LauncherGroup } from '../launcher'

const firstYear = '/quorixMobile/admissionsign/index'
const transfer = '/quorixMobile/admissionssigntransfer/index'

export default {
  title: '招生报名',
  subject: 'services',
  order: 1,
  entries: [
    {
      name: '小一报名',
      isInTour: true,
      icon: 'edit',
      path: `${firstYear}/0/haveToken`,
      signedInAs: 'identity-pupil-first',
    },
    {
      name: '报名被退回',
      icon: 'warning-o',
      path: `${firstYear}/1/haveToken`,
      signedInAs: 'identity-pupil-middle',
    },
    {
      name: '小学转学报名',
      icon: 'exchange',
      path: `${transfer}/0/haveToken`,
      signedInAs: 'identity-pupil-transfer',
    },
    {
      name: '初中转学报名',
      icon: 'exchange',
      path: `${transfer}/1/haveToken`,
      signedInAs: 'identity-pupil-middle-transfer',
    },
    {
      name: '护照报名',
      icon: 'guide-o',
      path: `${firstYear}/0/haveToken`,
      signedInAs: 'identity-pupil-passport',
    },
    {
      name: '旧身份证号报名',
      icon: 'idcard',
      path: `${firstYear}/1/haveToken`,
      signedInAs: 'identity-pupil-old-number',
    },
    {
      name: '无类型报名',
      icon: 'user-o',
      path: `${firstYear}/0/haveToken`,
      signedInAs: 'identity-pupil-without-type',
    },
    {
      name: '报名已截止',
      icon: 'clock-o',
      path: `${firstYear}/0/haveToken`,
      signedInAs: 'identity-pupil-late',
    },
    {
      name: '报名类型不符',
      icon: 'cross',
      path: `${transfer}/0/haveToken`,
      signedInAs: 'identity-pupil-first',
    },
  ],
} satisfies LauncherGroup
