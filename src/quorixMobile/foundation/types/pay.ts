export interface PayOrder {
  orderId?: string
  orderNo?: string
  orderSubject?: string
  /**
   * `orderPayerName` and `orderPayeeName` are only used if the server has suggested the order for a record
   * (see `getBusinessReceipt`). All other orders use `orderPayer` and `orderPayee`.
   */
  orderPayerName?: string
  orderPayeeName?: string
  orderPayer?: string
  orderPayee?: string
  /** The amount in yuan. */
  orderAmount?: number
  /** "1": not paid yet, "2": paid, "3": withdrawn. The server may also send a number. */
  orderStatus?: string | number
  orderStatusName?: string
  /** The menu to which the order belongs. */
  moduleId?: string
  moduleName?: string
  /** The time of creation, as text or as a number of milliseconds. */
  createDate?: string | number
  /** JSON text of a `Bill`. */
  businessJson?: string
  /** 1: the payer receives the bill as a message. 0: the payer pays at the counter. */
  sendMessageFlag?: 0 | 1
}

/** The search conditions for a list of orders. Null: any value matches. */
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
  /** The id of a file that is stored in the registry. */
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

/**
 * What the payment is for: the fields of the record, and its child tables. Stored as `businessJson` in an
 * order.
 */
export interface Bill {
  columnList: BillLine[]
  childrenList: { childrenName: string; entryList: { columnList: BillLine[] }[] }[]
}
