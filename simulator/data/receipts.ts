// What customers have to pay: the charges for some records, by record id. If a record has no charges here,
// only the yearly service fee has to be paid, and the receipt has no table of charges.
export interface Charge {
  name: string
  price: number
  count: number
}

export const yearlyService: Charge = { name: '年度服务费', price: 12_800, count: 1 }

const training: Charge = { name: '现场培训（天）', price: 1500, count: 2 }

export const charges: Record<string, Charge[] | undefined> = {
  'customer-1': [yearlyService, training, { name: '门禁读卡器', price: 368.5, count: 3 }],
  'customer-3': [yearlyService, training],
}
