/**
 * For pages on the home screen that every member of a unit can open. If the current user belongs to a unit,
 * the page opens for this user. Otherwise, the phone first signs in the person in `signedInAs`.
 */
export const asMember = { signedInAs: 'identity-wangfang', forMembers: true } as const
