/** For a page that shows everybody with a unit something of their own. */
export const asMember = { signedInAs: 'identity-wangfang', forMembers: true } as const
