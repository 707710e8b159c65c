/** A user's business card in one unit, as it is stored on the server. */
export interface PersonalCard {
  personalCardId: string
  /** The id of the user whose card it is. */
  userId?: string
  userName?: string
  /** The file id of the photo. */
  userPhoto?: string
  /** The unit in which the card was created. */
  enterpriseId?: string
  /**
   * How the card is displayed. "1": with a template of the unit. Any other value: as a picture
   * (`customCardPhoto`).
   */
  cardDataSourceType?: string
  /** The id of the record that contains the fields of the card. */
  relationBusinessId?: string
  /** The id of the menu whose form is used to edit this record. */
  relationMenuId?: string
  /** The id of the chosen template. */
  relationCardStyleId?: string
  /** The style page of the chosen template, as JSON text. */
  relationCardStyleJson?: string
  /** A second style page, as JSON text. It displays the record below the card. */
  relationBusinessStyleJson?: string
  /** The values of the record, as JSON text. */
  businessData?: string
  /** The display texts of the record's values, as JSON text. */
  showData?: string
  /** The full address of the picture. */
  customCardPhoto?: string
  /** The name, phone number and company that are displayed on the card. */
  cardUserName?: string
  cardUserMobile?: string
  cardCompanyName?: string
  /**
   * Set only if this card is a copy that a user has saved on the phone: the id of the user who created the
   * original card. Such a copy cannot be edited.
   */
  savedFromUserId?: string
}

/** The unit that is displayed with a card. */
export interface CardUnit {
  enterpriseId?: string
  enterpriseName?: string
  businessDomainGateway?: string
  /**
   * The unit in which the card was created, for the native app's share sheet. Only set if the card was loaded by
   * its id: `enterpriseId` may then be another unit, which was found by the company name on the card.
   */
  shareEnterpriseId?: string
}

/** One of the user's units. If the user has a card in this unit, the fields of the card are included. */
export interface UnitCardRow extends Omit<PersonalCard, 'personalCardId'> {
  enterpriseId: string
  enterpriseName?: string
  businessDomainGateway?: string
  personalCardId?: string
}

export interface CardTemplate {
  cardStyleId: string
  /** The id of the template's picture. */
  cardStylePhoto?: string
  relationMenuId: string
}

/** A card with everything that is needed to display it. */
export interface LoadedCard {
  card: PersonalCard
  unit: CardUnit
  /** True if the server has just sent the card's style pages. Otherwise their scripts never run. */
  isFromServer: boolean
}
