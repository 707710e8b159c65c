export interface PayOrder {
  orderId?: string
  orderNo?: string
  orderSubject?: string
  /** The payer and the payee in the order that a record's receipt suggests. */
  orderPayerName?: string
  orderPayeeName?: string
  /** The payer and the payee in the orders that the order pages load. */
  orderPayer?: string
  orderPayee?: string
  /** The amount in yuan. */
  orderAmount?: number
  /** "1": to be paid, "2": paid, "3": withdrawn. The server may also send a number. */
  orderStatus?: string | number
  orderStatusName?: string
  /** The menu that the order comes from. */
  moduleId?: string
  moduleName?: string
  /** A date as text, or a number of milliseconds. */
  createDate?: string | number
  /** JSON text of a `Bill`. */
  businessJson?: string
  /** 1: the bill is sent to the payer. 0: the payer pays at the counter. */
  sendMessageFlag?: 0 | 1
}

/** The conditions for a list of orders. Null means that any value matches. */
export interface OrderQuery {
  orderStatus: string | null
  moduleId: string | null
  /** The text that the user is searching for. */
  orderSubject?: string
}

/** A kind of cost. Each kind is a menu of type "6". */
export interface PaymentItem {
  menuId: string
  menuName: string
  /** The id of a file in the registry's storage. */
  menuIcon?: string
}

export interface PayTrade {
  orderNo?: string
  orderPayer?: string
  orderStatusName?: string
  orderDesc?: string
  /** The time of the payment, as text or as a number of milliseconds. */
  createDate?: string | number
}

export interface BillLine {
  columnName: string
  columnValue?: string | number | null
}

/** The content of `businessJson` in an order: the fields of the record, and its child tables. */
export interface Bill {
  columnList: BillLine[]
  childrenList: { childrenName: string; entryList: { columnList: BillLine[] }[] }[]
}
