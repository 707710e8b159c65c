/** By user: the identities under which they know their friends. */
export const friendIdentities: Record<string, string[] | undefined> = {
  'user-wangfang': ['identity-sunyue', 'identity-zhaolei', 'identity-zhouwen', 'identity-liqiang'],
  'user-sunyue': ['identity-wangfang'],
}
