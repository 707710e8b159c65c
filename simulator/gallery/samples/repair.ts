/*
 * Defines a maintenance order that brings together a map, an external device page and several
 * pickers for organisational data. The record is imported whole, so its keys have to match the
 * field names used here.
 */
import { devicePickerOptions } from '../../data/externalDevices'
import { repairValues } from '../../data/repairValues'
import { card, field, SAVE, submitButton } from '../design'
import type { Sample } from '../samples'

/**
 * The device options depend on the port of the page and are computed once, when the module loads.
 */
const list = [
  card('grid_fault', '故障', [
    field('input_subject', '故障描述', { required: true }),
    field('thirdPlugins_device', '设备', devicePickerOptions(location.port)),
    field('businessobject_source', '工单来源', { namePlaceholder: '来源名称', descPlaceholder: '补充说明' }),
    field('provinceCityArea_region', '所在地区', { clearable: true }),
    field('baiduMap_site', '现场位置', { showMapDetail: true }),
  ]),
  card('grid_dispatch', '派工', [
    field('enterprise_contractors', '维保单位', { selectType: 'checkbox' }),
    field('businessgroup_teams', '负责班组', { showStyle: 'dialog' }),
    field('board_boards', '所属看板', { showStyle: 'checkbox' }),
    field('board_own', '同步到看板', { showStyle: 'dialog' }),
    field('applicationSelect_links', '相关应用', {
      radioOrCheckbox: 'checkbox',
      bindUnit: { menuId: 'menu-repair' },
    }),
  ]),
  submitButton('提交工单'),
]

/**
 * The menuId is the same one that the application picker names in bindUnit, so a change to it
 * belongs in both places.
 */
export default {
  name: '维保工单',
  about: 'A map, an external page, and the pickers of enterprises, groups, boards and applications.',
  order: 65,
  menuId: 'menu-repair',
  definition: { list, config: { labelWidth: 80, dataSource: [SAVE] } },
  values: repairValues,
} satisfies Sample
