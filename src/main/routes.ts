import type { RouteRecordRaw } from 'vue-router'
import { json, notFoundRoute, queryProps } from '@/smallModules/routes'
import MobileAccountPwdLogin from './signIn/MobileAccountPwdLogin.vue'

// The sign-in screen is the first screen of the app. It is part of the start-up code, so that nothing else
// must be loaded before it is shown.
export const routes: RouteRecordRaw[] = [
  { path: '/', redirect: '/mobilepwd?type=account&isHome=1' },
  {
    path: '/mobilepwd',
    name: 'MobilePwd',
    component: MobileAccountPwdLogin,
    props: queryProps('type', 'isHome'),
  },
  {
    path: '/mobile',
    name: 'Mobile',
    component: () => import('./signIn/MobileAccountLogin.vue'),
    props: queryProps('type', 'unionid'),
  },
  {
    path: '/mobileregister',
    name: 'MobileRegister',
    component: () => import('./signIn/MobileAccountRegister.vue'),
    props: queryProps('type', 'realName'),
  },
  {
    path: '/hasAccountTheMobile',
    name: 'HasAccountTheMobile',
    component: () => import('./signIn/HasAccountTheMobile.vue'),
    props: queryProps('userPhoto', 'userRealName', 'mobile', 'unionid'),
  },
  {
    path: '/devicesafe',
    name: 'DeviceSafe',
    component: () => import('./verification/DeviceSafeAdjust.vue'),
    props: queryProps(json('attach')),
  },
  {
    path: '/devicesms',
    name: 'DeviceSMS',
    component: () => import('./verification/DeviceMobileSMSInfo.vue'),
    props: queryProps('type', 'attachType', json('attachInfo'), 'mobile', 'email'),
  },
  {
    path: '/mobileRetrieve',
    name: 'MobileRetrieve',
    component: () => import('./recovery/MobileRetrieve.vue'),
  },
  { path: '/emailRetrieve', name: 'EmailRetrieve', component: () => import('./recovery/EmailRetrieve.vue') },
  {
    path: '/confirmPassword',
    name: 'ConfirmPassword',
    component: () => import('./recovery/ConfirmPassword.vue'),
    props: queryProps('type', 'userId', 'code'),
  },
  { path: '/appeal', name: 'Appeal', component: () => import('./recovery/Appeal.vue') },
  {
    path: '/loginByScan',
    name: 'LoginByScan',
    component: () => import('./desktop/LoginByScan.vue'),
    props: queryProps('uuid'),
  },
  { path: '/loginInWeb', name: 'LoginInWeb', component: () => import('./desktop/LoginInWeb.vue') },
  notFoundRoute,
]
