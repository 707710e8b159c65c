import type { RouteRecordRaw } from 'vue-router'
import { json, notFoundRoute, page } from '@/smallModules/routes'
import MobileAccountPwdLogin from './signIn/MobileAccountPwdLogin.vue'

// The sign-in screen is the first screen of the app. It is part of the start-up code, so that nothing else
// must be loaded before it is shown.
export const routes: RouteRecordRaw[] = [
  { path: '/', redirect: '/mobilepwd?type=account&isHome=1' },
  page('/mobilepwd', 'MobilePwd', MobileAccountPwdLogin, ['type', 'isHome']),
  page('/mobile', 'Mobile', () => import('./signIn/MobileAccountLogin.vue'), ['type', 'unionid']),
  page('/mobileregister', 'MobileRegister', () => import('./signIn/MobileAccountRegister.vue'), [
    'type',
    'realName',
  ]),
  page('/hasAccountTheMobile', 'HasAccountTheMobile', () => import('./signIn/HasAccountTheMobile.vue'), [
    'userPhoto',
    'userRealName',
    'mobile',
    'unionid',
  ]),
  page('/devicesafe', 'DeviceSafe', () => import('./verification/DeviceSafeAdjust.vue'), [json('attach')]),
  page('/devicesms', 'DeviceSMS', () => import('./verification/DeviceMobileSMSInfo.vue'), [
    'type',
    'attachType',
    json('attachInfo'),
    'mobile',
    'email',
  ]),
  page('/mobileRetrieve', 'MobileRetrieve', () => import('./recovery/MobileRetrieve.vue')),
  page('/emailRetrieve', 'EmailRetrieve', () => import('./recovery/EmailRetrieve.vue')),
  page('/confirmPassword', 'ConfirmPassword', () => import('./recovery/ConfirmPassword.vue'), [
    'type',
    'userId',
    'code',
  ]),
  page('/appeal', 'Appeal', () => import('./recovery/Appeal.vue')),
  page('/loginByScan', 'LoginByScan', () => import('./desktop/LoginByScan.vue'), ['uuid']),
  page('/loginInWeb', 'LoginInWeb', () => import('./desktop/LoginInWeb.vue')),
  notFoundRoute,
]
