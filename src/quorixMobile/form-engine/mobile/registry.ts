import type { LiveField } from '../runtime/liveTypes'
import { createLazyWidgetRegistry } from '../runtime/widgetRegistry'
import BlockTitle from '../shared/BlockTitle.vue'

/**
 * The field types of the phone form. Every form loads this file when it starts. So import the code of a type only
 * inside `load` and `loadLogic`.
 */
export const mobileWidgets = createLazyWidgetRegistry({
  applicationSelect: { load: () => import('./widgets/applicationSelect/ApplicationSelectMobile.vue') },
  associationinput: { load: () => import('./widgets/associationinput/AssociationInputMobile.vue') },
  baiduMap: { load: () => import('./widgets/baiduMap/BaiduMapMobile.vue') },
  blocktitle: {
    // This component is not loaded separately. Grids also use it, so its code is always loaded with the form.
    load: () => Promise.resolve({ default: BlockTitle }),
    props: ({ widget }) => ({ widget }),
  },
  board: {
    load: () => import('./widgets/board/BoardMobile.vue'),
    loadLogic: () =>
      import('../shared/boards/useMenuBoardsAndFillDefault').then((code) => code.useMenuBoardsAndFillDefault),
  },
  businessgroup: { load: () => import('./widgets/businessgroup/BusinessGroupMobile.vue') },
  businessinput: {
    load: () => import('./widgets/businessinput/BusinessInputMobile.vue'),
    loadLogic: () => import('../shared/recordLink/useRecordLink').then((code) => code.useRecordLink),
    props: (field) => ({ field, link: field.logic }),
  },
  businessobject: { load: () => import('./widgets/businessobject/BusinessObjectMobile.vue') },
  button: {
    load: () => import('../shared/blocks/ButtonBlock.vue'),
    props: ({ widget, click }) => ({ widget, onClick: click }),
    isDrawn: ({ widget, addorquery }) => addorquery === 'add' || Boolean(widget.options.isShowQuery),
  },
  checkbox: { load: () => import('./widgets/checkbox/CheckboxItem.vue') },
  color: { load: () => import('./widgets/color/ColorItem.vue') },
  date: { load: () => import('./widgets/date/DateItem.vue') },
  daterange: { load: () => import('./widgets/daterange/DateRangeItem.vue') },
  enterprise: { load: () => import('./widgets/enterprise/EnterpriseSelectMobile.vue') },
  evaluate: { load: () => import('./widgets/evaluate/MobileEvaluate.vue') },
  fileupload: { load: () => import('./widgets/fileupload/FmFileUploadMobile.vue') },
  fuwenben: { load: () => import('./widgets/fuwenben/FuwenbenItem.vue') },
  html: {
    load: () => import('../shared/blocks/HtmlBlock.vue'),
    props: ({ value }) => ({ value }),
  },
  imageupload: { load: () => import('./widgets/imageupload/FmImageUploadMobile.vue') },
  imgnotice: {
    load: () => import('../shared/ImgNotice.vue'),
    props: ({ widget }) => ({ widget }),
  },
  innerbusiness: {
    load: () => import('./widgets/table/FormTableMobile.vue'),
    props: (field) => ({ table: (field as LiveField).table }),
  },
  input: { load: () => import('./widgets/input/InputItem.vue') },
  money: { load: () => import('./widgets/money/MoneyItem.vue') },
  notice: {
    load: () => import('./widgets/notice/NoticeItem.vue'),
    props: ({ widget }) => ({ widget }),
  },
  number: { load: () => import('./widgets/number/NumberItem.vue') },
  numberrange: { load: () => import('./widgets/numberrange/NumberRangeItem.vue') },
  organ: {
    load: () => import('./widgets/organ/OrganItem.vue'),
    loadLogic: () => import('../shared/people/useDetailFill').then((code) => code.useAutoFillFromOrgan),
  },
  progress: { load: () => import('./widgets/progress/ProgressMobile.vue') },
  provinceCityArea: { load: () => import('./widgets/provinceCityArea/ProvinceMobile.vue') },
  quickreply: { load: () => import('./widgets/textarea/TextareaItem.vue') },
  radio: { load: () => import('./widgets/radio/RadioItem.vue') },
  rate: { load: () => import('./widgets/rate/RateItem.vue') },
  select: { load: () => import('./widgets/select/SelectItem.vue') },
  slider: { load: () => import('./widgets/slider/SliderItem.vue') },
  switch: { load: () => import('./widgets/switch/SwitchItem.vue') },
  table: {
    load: () => import('./widgets/table/FormTableMobile.vue'),
    props: (field) => ({ table: (field as LiveField).table }),
  },
  text: {
    load: () => import('../shared/blocks/TextBlock.vue'),
    props: ({ widget, value }) => ({ widget, value }),
  },
  textarea: { load: () => import('./widgets/textarea/TextareaItem.vue') },
  thirdPlugins: { load: () => import('./widgets/thirdPlugins/ThirdPluginsMobile.vue') },
  time: { load: () => import('./widgets/time/TimeItem.vue') },
  user: {
    load: () => import('./widgets/user/UserItem.vue'),
    loadLogic: () => import('../shared/people/useDetailFill').then((code) => code.useAutoFillFromUser),
  },
  userorgan: {
    load: () => import('./widgets/userorgan/UserOrganItem.vue'),
    loadLogic: () => import('../shared/people/useDetailFill').then((code) => code.useAutoFillFromUserOrgan),
  },
  validatecode: { load: () => import('./widgets/validatecode/ValidateCodeMobile.vue') },
})
