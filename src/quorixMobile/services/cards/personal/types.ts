/** A user's business card in one unit, as the server keeps it. */
export interface PersonalCard {
  personalCardId: string
  /** Whose card it is. */
  userId?: string
  userName?: string
  /** A file id. */
  userPhoto?: string
  /** The unit in which the card was made. */
  enterpriseId?: string
  /** "1": a unit's card, drawn by a template. Any other shows its own picture. */
  cardDataSourceType?: string
  /** The record with the card's fields, and the menu whose form edits it. */
  relationBusinessId?: string
  relationMenuId?: string
  /** The chosen template, and what it draws. */
  relationCardStyleId?: string
  relationCardStyleJson?: string
  /** Draws the record below the face. */
  relationBusinessStyleJson?: string
  /** JSON texts of the record's values and their display texts. */
  businessData?: string
  showData?: string
  /** A full address. */
  customCardPhoto?: string
  /** What stands on the card. */
  cardUserName?: string
  cardUserMobile?: string
  cardCompanyName?: string
  /**
   * Only on a card that was saved on this phone from somebody else: who had made it. Such a card names the saver as
   * its creator, and still isn't theirs to edit.
   */
  savedFromUserId?: string
}

/** The unit that a card is shown with. */
export interface CardUnit {
  enterpriseId?: string
  enterpriseName?: string
  businessDomainGateway?: string
  /** The unit in which the card was made, when `enterpriseId` comes from the company's name. */
  shareEnterpriseId?: string
}

/** One of the user's units, with the fields of their card in it, if there is one. */
export interface UnitCardRow extends Omit<PersonalCard, 'personalCardId'> {
  enterpriseId: string
  enterpriseName?: string
  businessDomainGateway?: string
  personalCardId?: string
}

export interface CardTemplate {
  cardStyleId: string
  /** A picture id. */
  cardStylePhoto?: string
  relationMenuId: string
}

/** A card with all that is needed to show it. */
export interface LoadedCard {
  card: PersonalCard
  unit: CardUnit
  /** The server has just handed out its style definitions, which may therefore run their scripts. */
  isServed: boolean
}
