/**
 * For entries of the home screen whose page shows personal data to every member of a unit. Only a user
 * without a unit opens the page as this identity.
 */
export const asMember = { signedInAs: 'identity-wangfang', forMembers: true } as const
