const unitEdition = {
  createEnterprise: {
    /** What is created: a unit or an alumni association. Used inside sentences and buttons. */
    doingTitle: '单位',
    enterpriseNameLabel: '单位名称',
    enterpriseNamePlaceHolder: '请输入单位名称',
    createBtnTitle: '创建单位',
    createSuccessTitle: '单位创建成功',
    successEnterpriseLabel: '单位名称：',
    successGoAppBtnTitle: '进入单位',
  },
  joinEnterprise: {
    /** The app's name. */
    app: '朗禾',
  },
}

const alumniEdition: typeof unitEdition = {
  createEnterprise: {
    doingTitle: '校友会',
    enterpriseNameLabel: '学校/校友会名称',
    enterpriseNamePlaceHolder: '请输入学校/校友会名称',
    createBtnTitle: '创建校友会',
    createSuccessTitle: '校友会创建成功',
    successEnterpriseLabel: '校友会名称：',
    successGoAppBtnTitle: '进入校友会',
  },
  joinEnterprise: { app: '朗禾校友' },
}

export const ALUMNI_EDITION = 'VKSNR'

/** Returns the texts that differ between the editions of the app. */
export const editionTexts = (appKey: string) => (appKey === ALUMNI_EDITION ? alumniEdition : unitEdition)

/**
 * Returns the texts for creating a unit. Only the alumni edition of the app has special texts, and only for
 * schools and alumni associations (`type` "xiaoyou").
 */
export const unitCreationTexts = (appKey: string, type: string | undefined) =>
  (type === 'xiaoyou' ? editionTexts(appKey) : unitEdition).createEnterprise
