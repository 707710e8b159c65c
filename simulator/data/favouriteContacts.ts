/**
 * The identities that a user has saved as favourite contacts, by user id. Users who are not listed here have
 * none.
 */
export const favouriteContacts: Record<string, string[] | undefined> = {
  'user-wangfang': ['identity-liqiang', 'identity-zhangmin', 'identity-chenjie', 'identity-sunyue'],
  'user-liqiang': ['identity-wangfang', 'identity-chenjie'],
  'user-zhangmin': ['identity-wangfang', 'identity-liqiang'],
  'user-sunyue': ['identity-wangfang-trade', 'identity-zhaolei'],
  'user-zhouwen': ['identity-zhaolei'],
}
