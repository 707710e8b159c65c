/**
 * For entries of the home screen that every member of a unit can open. Members open the page as themselves
 * and see their own data. Only a user without a unit opens it as this identity.
 */
export const asMember = { signedInAs: 'identity-wangfang', forMembers: true } as const
