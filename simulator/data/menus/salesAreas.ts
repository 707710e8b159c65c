import { sampleTime } from '../../world/clock'
import { plainButtons } from './sampleButtons'
import { form, widget } from './sampleForm'
import type { MenuSeed, SampleMenu, SampleRecord } from './sampleMenu'

const areas: Record<string, Record<string, string[]>> = {
  华东大区: { 浙江: ['杭州', '宁波', '温州'], 江苏: ['南京', '苏州', '无锡'], 山东: ['济南', '青岛'] },
  华南大区: { 广东: ['广州', '深圳', '珠海'], 福建: ['福州', '厦门'] },
  西南大区: { 四川: ['成都', '绵阳'], 云南: ['昆明'] },
  海外事业部: {},
}

const areaMenu: SampleMenu = {
  meta: { menuId: 'menu-area', menuName: '销售区域', instantRoute: 'area' },
  titleKey: 'input_name',
  form: form([widget('input_name', '区域名称', { required: true, placeholder: '请输入区域名称' })]),
  columns: [],
  buttons: plainButtons,
}

function areaRecords() {
  const records: SampleRecord[] = []
  function add(input_name: string, parentId?: string) {
    const id = `area-${records.length + 1}`
    records.push({ id, parentId, createDate: sampleTime(-200, '10:00'), values: { input_name } })
    return id
  }
  for (const [area, provinces] of Object.entries(areas)) {
    const areaId = add(area)
    for (const [province, cities] of Object.entries(provinces)) {
      const provinceId = add(province, areaId)
      for (const city of cities) add(city, provinceId)
    }
  }
  return records
}

export default [{ menu: areaMenu, records: areaRecords }] satisfies MenuSeed[]
