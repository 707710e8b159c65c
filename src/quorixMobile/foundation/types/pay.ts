export interface PayOrder {
  orderId?: string
  orderNo?: string
  orderSubject?: string
  /** Payer and payee as the receipt names them. */
  orderPayerName?: string
  orderPayeeName?: string
  /** Payer and payee as the order pages name them. */
  orderPayer?: string
  orderPayee?: string
  /** In yuan. */
  orderAmount?: number
  /** "1" to pay, "2" paid, "3" withdrawn; it may come as a number. */
  orderStatus?: string | number
  orderStatusName?: string
  /** The menu that raised the order. */
  moduleId?: string
  moduleName?: string
  /** A text or milliseconds. */
  createDate?: string | number
  /** The JSON text of the bill's lines. */
  businessJson?: string
  /** 1 sends the bill to the payer, 0 takes the payment at the counter. */
  sendMessageFlag?: 0 | 1
}

/** Null stands for "any". */
export interface OrderQuery {
  orderStatus: string | null
  moduleId: string | null
  /** The keyword. */
  orderSubject?: string
}

/** A kind of cost: a menu of type "6". */
export interface PaymentItem {
  menuId: string
  menuName: string
  /** A file of the registry's storage. */
  menuIcon?: string
}

export interface PayTrade {
  orderNo?: string
  orderPayer?: string
  orderStatusName?: string
  orderDesc?: string
  /** The time of payment, as a text or in milliseconds. */
  createDate?: string | number
}

export interface BillLine {
  columnName: string
  columnValue?: string | number | null
}

/** What an order's `businessJson` holds: the record's own fields, and its child tables. */
export interface Bill {
  columnList: BillLine[]
  childrenList: { childrenName: string; entryList: { columnList: BillLine[] }[] }[]
}
