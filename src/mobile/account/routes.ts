import { page } from '@/smallModules/routes'

// These pages have two steps, and each step has its own route. Both routes use the same component, so it
// stays mounted between the steps and can keep a password or code in memory: see `useSecretBetweenSteps`.
const loginPassword = () => import('./loginPassword/LoginPasswordChange.vue')
const mobileChange = () => import('./contactChange/MobileChange.vue')
const unitPasswordReset = () => import('./unitPassword/UnitPasswordReset.vue')

export const accountRoutes = [
  page('/settings', 'settings', () => import('./settings/SettingsHome.vue')),
  page('/generalsetting', 'generalsetting', () => import('./settings/GeneralSettings.vue')),
  page('/about', 'about', () => import('./settings/AboutApp.vue')),
  page('/accsetmain', 'accsetmain', () => import('./menu/AccountMenu.vue')),

  page('/userinfoSettings', 'userinfoSettings', () => import('./profile/OwnProfile.vue')),
  page('/myenterpriseList', 'myenterpriseList', () => import('./units/OwnUnits.vue')),
  page('/myenterpriseDetail', 'myenterpriseDetail', () => import('./units/UnitIdentities.vue'), [
    'enterpriseId',
  ]),
  page('/userprivilegeSetting', 'userprivilegeSetting', () => import('./privacy/PrivacySettings.vue')),
  page('/enterpriseprivilege', 'enterpriseprivilege', () => import('./privacy/UnitPrivacy.vue'), [
    'enterpriseId',
    'businessDomainGateway',
  ]),

  page('/loginpwdsetting', 'loginpwdsetting', loginPassword, ['mobile']),
  page('/loginpwdsetting2', 'loginpwdsetting2', loginPassword, ['mobile']),
  page('/changemobile', 'changemobile', mobileChange, ['mobile']),
  page('/changemobile2', 'changemobile2', mobileChange, ['mobile']),
  page('/changeemail', 'changeemail', () => import('./contactChange/NewEmail.vue'), ['email']),
  page('/changeemail2', 'changeemail2', () => import('./contactChange/EmailCode.vue'), ['email']),
  page('/accbind', 'accbind', () => import('./bindings/AccountBindings.vue')),
  page('/bindaccount', 'bindaccount', () => import('./bindings/AccountName.vue'), ['email']),

  page('/safeloginset', 'safeloginset', () => import('./devices/LoginSafety.vue')),
  page('/trustmobiles', 'trustmobiles', () => import('./devices/TrustedMobiles.vue')),
  page('/trustdevices', 'trustdevices', () => import('./devices/TrustedDevices.vue')),

  page('/independentpwdmain', 'independentpwdmain', () => import('./unitPassword/UnitPasswordEntry.vue'), [
    'pageType',
  ]),
  page('/forgetidependentpwd', 'forgetidependentpwd', unitPasswordReset, ['mobile']),
  page('/resetidenpendentpwd', 'resetidenpendentpwd', unitPasswordReset, ['mobile']),
  page('/setsecondpwd', 'setsecondpwd', () => import('./unitPassword/UnitPasswordChange.vue')),
]
