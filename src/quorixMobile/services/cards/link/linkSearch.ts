/**
 * The search for something to which the user can link a card: a personal space (`user`) or a unit
 * (`enterprise`).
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
