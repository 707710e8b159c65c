interface ShareTexts {
  /** The route that the shared link opens. It is URI-encoded, and "index.html#" is left out. */
  lu?: string
  /** The folder of the module to which the route in `lu` belongs. */
  lk?: string
  /** The title of the shared item. */
  keywordValue?: string
  newShareTitle?: string
  newShareDescribe?: string
  newShareMsmContent?: string
  newShareLogo?: string
}

type Texts<Key extends string> = { [K in Key]?: string }
type OfRecord = Texts<'instantRoute' | 'businessId' | 'menuId'>
type OfSender = Texts<'realName' | 'enterpriseName' | 'enterpriseId' | 'userId' | 'joinDesc'>

type SharedOrgan = Texts<
  'enterpriseId' | 'enterpriseName' | 'organId' | 'organName' | 'businessDomainGateway' | 'organPath'
>
type SharedCard = { cardData?: unknown; enterpriseInfo?: unknown } & Texts<
  | 'appKey'
  | 'userId'
  | 'userName'
  | 'photoUrl'
  | 'identityId'
  | 'mobile'
  | 'email'
  | 'enterpriseId'
  | 'enterpriseName'
  | 'organId'
  | 'organName'
  | 'postId'
  | 'postName'
>
type SharedInvitation = OfRecord &
  OfSender &
  Texts<'menuName' | 'photo' | 'inviteMenuId' | 'fromMenuId'> & { dynamicList?: unknown[] }

/** The content for the shell's share sheet. `shareType` says what is shared. */
export type ShareParams = ShareTexts &
  (
    | { shareType: '0' } // invitation to create a unit or a personal centre
    | ({ shareType: '1' } & OfRecord) // record
    | ({ shareType: '2' } & Texts<'id' | 'enterpriseId' | 'title'>) // task
    | ({ shareType: '3' } & SharedOrgan)
    | ({ shareType: '4' } & SharedCard)
    | ({ shareType: '5' } & OfRecord) // add form of a menu
    | { shareType: '6'; helpCode: string } // help article
    | ({ shareType: '7' } & Texts<'enterpriseId' | 'enterpriseName' | 'enterpriseCategory'>) // a unit's card
    | ({ shareType: '8' } & Texts<'styleId' | 'enterpriseId'>) // style page
    | ({ shareType: '9' } & Texts<'styleId' | 'enterpriseId'> & OfRecord) // record on a style page
    | ({ shareType: '12' } & SharedInvitation)
    | ({ shareType: '13'; questMenuId?: string } & OfRecord & OfSender) // questionnaire
  )
