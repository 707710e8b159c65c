/** By user, the identities that they keep as favourite contacts. One who is not named here has none. */
export const favouriteContacts: Record<string, string[] | undefined> = {
  'user-wangfang': ['identity-liqiang', 'identity-zhangmin', 'identity-chenjie', 'identity-sunyue'],
  'user-liqiang': ['identity-wangfang', 'identity-chenjie'],
  'user-zhangmin': ['identity-wangfang', 'identity-liqiang'],
  'user-sunyue': ['identity-wangfang-trade', 'identity-zhaolei'],
  'user-zhouwen': ['identity-zhaolei'],
}
