import { defineWidget } from '../runtime/defineWidget'
import type { LiveField } from '../runtime/liveTypes'
import { createLazyWidgetRegistry } from '../runtime/widgetRegistry'
import BlockTitle from '../shared/BlockTitle.vue'

/** The field types whose component only needs its `field`. */
const SIMPLE_TYPES = {
  applicationSelect: () => import('./widgets/applicationSelect/ApplicationSelectMobile.vue'),
  associationinput: () => import('./widgets/associationinput/AssociationInputMobile.vue'),
  baiduMap: () => import('./widgets/baiduMap/BaiduMapMobile.vue'),
  businessgroup: () => import('./widgets/businessgroup/BusinessGroupMobile.vue'),
  businessobject: () => import('./widgets/businessobject/BusinessObjectMobile.vue'),
  checkbox: () => import('./widgets/checkbox/CheckboxItem.vue'),
  color: () => import('./widgets/color/ColorItem.vue'),
  date: () => import('./widgets/date/DateItem.vue'),
  daterange: () => import('./widgets/daterange/DateRangeItem.vue'),
  enterprise: () => import('./widgets/enterprise/EnterpriseSelectMobile.vue'),
  evaluate: () => import('./widgets/evaluate/MobileEvaluate.vue'),
  fileupload: () => import('./widgets/fileupload/FmFileUploadMobile.vue'),
  fuwenben: () => import('./widgets/fuwenben/FuwenbenItem.vue'),
  imageupload: () => import('./widgets/imageupload/FmImageUploadMobile.vue'),
  input: () => import('./widgets/input/InputItem.vue'),
  money: () => import('./widgets/money/MoneyItem.vue'),
  number: () => import('./widgets/number/NumberItem.vue'),
  numberrange: () => import('./widgets/numberrange/NumberRangeItem.vue'),
  progress: () => import('./widgets/progress/ProgressMobile.vue'),
  provinceCityArea: () => import('./widgets/provinceCityArea/ProvinceMobile.vue'),
  quickreply: () => import('./widgets/textarea/TextareaItem.vue'),
  radio: () => import('./widgets/radio/RadioItem.vue'),
  rate: () => import('./widgets/rate/RateItem.vue'),
  select: () => import('./widgets/select/SelectItem.vue'),
  slider: () => import('./widgets/slider/SliderItem.vue'),
  switch: () => import('./widgets/switch/SwitchItem.vue'),
  textarea: () => import('./widgets/textarea/TextareaItem.vue'),
  thirdPlugins: () => import('./widgets/thirdPlugins/ThirdPluginsMobile.vue'),
  time: () => import('./widgets/time/TimeItem.vue'),
  validatecode: () => import('./widgets/validatecode/ValidateCodeMobile.vue'),
}

/** All field types of the phone form. Their components are only loaded when a form needs them. */
export const mobileWidgets = createLazyWidgetRegistry([
  ...Object.entries(SIMPLE_TYPES).map(([type, load]) => defineWidget({ types: [type], load })),
  defineWidget({
    types: ['blocktitle'],
    // This component is not loaded separately. Grids also use it, so its code is always loaded with the form.
    load: () => Promise.resolve({ default: BlockTitle }),
    props: ({ widget }) => ({ widget }),
  }),
  defineWidget({
    types: ['board'],
    load: () => import('./widgets/board/BoardMobile.vue'),
    loadLogic: () =>
      import('../shared/boards/useMenuBoardsAndFillDefault').then((code) => code.useMenuBoardsAndFillDefault),
  }),
  defineWidget({
    types: ['businessinput'],
    load: () => import('./widgets/businessinput/BusinessInputMobile.vue'),
    loadLogic: () => import('../shared/recordLink/useRecordLink').then((code) => code.useRecordLink),
    props: (field) => ({ field, link: field.logic }),
  }),
  defineWidget({
    types: ['button'],
    load: () => import('../shared/blocks/ButtonBlock.vue'),
    props: ({ widget, click }) => ({ widget, onClick: click }),
    isDrawn: ({ widget, addorquery }) => addorquery === 'add' || Boolean(widget.options.isShowQuery),
  }),
  defineWidget({
    types: ['html'],
    load: () => import('../shared/blocks/HtmlBlock.vue'),
    props: ({ value }) => ({ value }),
  }),
  defineWidget({
    types: ['imgnotice'],
    load: () => import('../shared/ImgNotice.vue'),
    props: ({ widget }) => ({ widget }),
  }),
  defineWidget({
    types: ['notice'],
    load: () => import('./widgets/notice/NoticeItem.vue'),
    props: ({ widget }) => ({ widget }),
  }),
  defineWidget({
    types: ['organ'],
    load: () => import('./widgets/organ/OrganItem.vue'),
    loadLogic: () => import('../shared/people/useDetailFill').then((code) => code.useAutoFillFromOrgan),
  }),
  defineWidget({
    types: ['table', 'innerbusiness'],
    load: () => import('./widgets/table/FormTableMobile.vue'),
    props: (field) => ({ table: (field as LiveField).table }),
  }),
  defineWidget({
    types: ['text'],
    load: () => import('../shared/blocks/TextBlock.vue'),
    props: ({ widget, value }) => ({ widget, value }),
  }),
  defineWidget({
    types: ['user'],
    load: () => import('./widgets/user/UserItem.vue'),
    loadLogic: () => import('../shared/people/useDetailFill').then((code) => code.useAutoFillFromUser),
  }),
  defineWidget({
    types: ['userorgan'],
    load: () => import('./widgets/userorgan/UserOrganItem.vue'),
    loadLogic: () => import('../shared/people/useDetailFill').then((code) => code.useAutoFillFromUserOrgan),
  }),
])
