/**
 * For entries of the home screen that every member of a unit can open. If the current user is a member of a
 * unit, the page opens for this user and shows the user's own data. If not, the phone signs in this identity
 * first.
 */
export const asMember = { signedInAs: 'identity-wangfang', forMembers: true } as const
