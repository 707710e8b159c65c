/** What a card is to be linked to, and what is known of it. */
export type LinkSearch =
  | {
      kind: 'user'
      mobile: string
      /** The card is the user's own. */
      isFromMineList: boolean
    }
  | {
      kind: 'enterprise'
      enterpriseName: string
      /** The unit that the card is linked to already. */
      enterpriseId?: string
    }

export type LinkChoice =
  | { kind: 'user'; userId: string; personalEnterpriseId: string; personalEnterpriseName?: string }
  | { kind: 'enterprise'; enterpriseId: string; enterpriseName?: string }
