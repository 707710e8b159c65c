export const unitSorts = [
  { value: 'word', text: '按首字母排序' },
  { value: 'userCategory', text: '按地区排序' },
  { value: 'enterpriseCategory', text: '按单位类型排序' },
] as const

export type UnitSort = (typeof unitSorts)[number]['value']
