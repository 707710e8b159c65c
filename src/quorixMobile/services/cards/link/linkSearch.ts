/**
 * What the user wants to link the card to (a personal space or a unit), and the details with which the search
 * starts.
 */
export type LinkSearch =
  | {
      kind: 'user'
      mobile: string
      /** True if the card is the user's own. */
      isFromMineList: boolean
    }
  | {
      kind: 'enterprise'
      enterpriseName: string
      /** The unit that the card is already linked to. */
      enterpriseId?: string
    }

export type LinkChoice =
  | { kind: 'user'; userId: string; personalEnterpriseId: string; personalEnterpriseName?: string }
  | { kind: 'enterprise'; enterpriseId: string; enterpriseName?: string }
