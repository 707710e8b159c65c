// Sample repair orders. Their form has unusual fields, for example a place on the map, a device from an
// external page, and a code that is sent by SMS.
import { sampleTime } from '../../world/clock'
import { ANY_PORT, devicePickerOptions } from '../externalDevices'
import { storedPlace } from '../places'
import { repairValues } from '../repairValues'
import { plainButtons } from './sampleButtons'
import { form, formTitle, widget } from './sampleForm'
import { column, systemColumn, type MenuSeed, type SampleMenu } from './sampleMenu'

const menu: SampleMenu = {
  meta: { menuId: 'menu-repair', menuName: '维保工单', instantRoute: 'repair' },
  titleKey: 'input_subject',
  form: form([
    formTitle('维保工单'),
    widget('input_subject', '故障描述', { required: true, placeholder: '请输入故障描述' }),
    widget('thirdPlugins_device', '设备', {
      ...devicePickerOptions(ANY_PORT),
      isToken: true,
    }),
    widget('provinceCityArea_region', '所在地区', { required: true, clearable: true }),
    widget('baiduMap_site', '现场位置', { placeholder: '输入地名或点击地图' }),
    widget('enterprise_contractors', '维保单位'),
    widget('businessgroup_teams', '负责班组'),
    widget('board_boards', '所属看板'),
    widget('applicationSelect_links', '相关应用', { radioOrCheckbox: 'checkbox' }),
    widget('businessobject_source', '工单来源', { namePlaceholder: '来源名称', descPlaceholder: '补充说明' }),
    widget('input_phone', '报修人手机', { placeholder: '请输入手机号' }, [
      { pattern: '/^1\\d{10}$/', message: '须为 11 位手机号', trigger: 'blur' },
    ]),
    widget('validatecode_code', '验证码', { bindModel: 'input_phone', placeholder: '请输入' }),
  ]),
  columns: [
    column('thirdPlugins_device', '设备'),
    column('baiduMap_site', '现场位置'),
    systemColumn('create_date', '报修时间'),
  ],
  buttons: plainButtons,
}

const records = () => [
  { id: 'repair-1', createDate: sampleTime(-1, '14:05'), values: repairValues },
  {
    id: 'repair-2',
    createDate: sampleTime(-4, '09:40'),
    values: {
      input_subject: '机房空调高温告警',
      thirdPlugins_device: { businessId: 'device-202', businessName: '机房精密空调' },
      provinceCityArea_region: {
        label: ['浙江省', '杭州市', '西湖区'],
        value: ['330000', '330100', '330106'],
      },
      baiduMap_site: storedPlace('青禾科技大厦'),
      businessobject_source: { name: '电话报修', desc: '值班员 8:50 来电。' },
    },
  },
]

export default [{ menu, records }] satisfies MenuSeed[]
