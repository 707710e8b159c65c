import type { LiveField } from '../runtime/liveTypes'
import { createLazyWidgetRegistry } from '../runtime/widgetRegistry'
import BlockTitle from '../shared/BlockTitle.vue'

/**
 * The field types of the desktop form. Every form loads this file when it starts. So import the code of a type
 * only inside `load` and `loadLogic`.
 */
export const desktopWidgets = createLazyWidgetRegistry({
  applicationSelect: { load: () => import('./widgets/applicationSelect/ApplicationSelect.vue') },
  associationinput: { load: () => import('./widgets/associationinput/AssociationInput.vue') },
  baiduMap: { load: () => import('./widgets/baiduMap/BaiduMap.vue') },
  blank: { load: () => import('./widgets/blank/BlankField.vue') },
  blocktitle: {
    // This component is not loaded separately. Grids and tables use it too, so its code is part of the form's
    // code.
    load: () => Promise.resolve({ default: BlockTitle }),
    props: ({ widget }) => ({ widget }),
  },
  board: {
    load: () => import('./widgets/board/Board.vue'),
    loadLogic: () =>
      import('./widgets/board/useBoardsAndFillDefault').then((code) => code.useBoardsAndFillDefault),
  },
  businessgroup: {
    load: () => import('./widgets/businessgroup/BusinessGroup.vue'),
    loadLogic: () =>
      import('./widgets/businessgroup/useGroupsAndFillDefault').then((code) => code.useGroupsAndFillDefault),
  },
  businessinput: {
    load: () => import('./widgets/businessinput/BusinessInput.vue'),
    loadLogic: () => import('../shared/recordLink/useRecordLink').then((code) => code.useRecordLink),
    props: (field) => ({ field, link: field.logic }),
  },
  businessobject: { load: () => import('./widgets/businessobject/BusinessObject.vue') },
  button: {
    load: () => import('../shared/blocks/ButtonBlock.vue'),
    props: ({ widget, click }) => ({ widget, onClick: click }),
    isDrawn: ({ widget: { options }, addorquery }) =>
      Boolean(addorquery === 'add' ? options.isShowAdd : options.isShowQuery),
  },
  cascader: { load: () => import('./widgets/cascader/CascaderField.vue') },
  checkbox: { load: () => import('./widgets/checkbox/CheckboxField.vue') },
  color: { load: () => import('./widgets/color/ColorField.vue') },
  component: {
    load: () => import('./widgets/component/ComponentField.vue'),
    // The field is only displayed if the form's definition is trusted, because its template contains code.
    isDrawn: ({ form }) => form.isTrusted,
  },
  custom: {
    load: () => import('./widgets/custom/CustomField.vue'),
    // This field is only displayed if the form's definition is trusted. A definition inside a record may have
    // been written by a user, who could otherwise display any component that the page has registered.
    isDrawn: ({ form }) => form.isTrusted,
  },
  date: { load: () => import('./widgets/date/DateField.vue') },
  daterange: { load: () => import('./widgets/daterange/DateRange.vue') },
  enterprise: { load: () => import('./widgets/enterprise/EnterpriseSelect.vue') },
  evaluate: { load: () => import('./widgets/evaluate/Evaluate.vue') },
  fileupload: { load: () => import('./widgets/fileupload/FmFileUpload.vue') },
  fuwenben: { load: () => import('./widgets/fuwenben/FuwenbenField.vue') },
  html: {
    load: () => import('../shared/blocks/HtmlBlock.vue'),
    props: ({ value }) => ({ value }),
  },
  imageupload: { load: () => import('./widgets/imageupload/FmImageUpload.vue') },
  imgnotice: {
    load: () => import('../shared/ImgNotice.vue'),
    props: ({ widget }) => ({ widget }),
  },
  innerbusiness: {
    load: () => import('./widgets/innerbusiness/InnerBusiness.vue'),
    props: (field) => ({ table: (field as LiveField).table }),
  },
  input: { load: () => import('./widgets/input/InputField.vue') },
  money: { load: () => import('./widgets/money/MoneyField.vue') },
  notice: {
    load: () => import('./widgets/notice/Notice.vue'),
    props: ({ widget }) => ({ widget }),
  },
  number: { load: () => import('./widgets/number/NumberField.vue') },
  numberrange: { load: () => import('./widgets/numberrange/NumberRange.vue') },
  organ: {
    load: () => import('./widgets/organ/OrganField.vue'),
    loadLogic: () => import('../shared/people/useDetailFill').then((code) => code.useAutoFillFromOrgan),
  },
  progress: { load: () => import('./widgets/progress/ProgressPc.vue') },
  provinceCityArea: { load: () => import('./widgets/provinceCityArea/Provinces.vue') },
  quickreply: { load: () => import('./widgets/quickreply/QuickReplyField.vue') },
  radio: { load: () => import('./widgets/radio/RadioField.vue') },
  rate: { load: () => import('./widgets/rate/RateField.vue') },
  select: { load: () => import('./widgets/select/SelectField.vue') },
  slider: { load: () => import('./widgets/slider/SliderField.vue') },
  switch: { load: () => import('./widgets/switch/SwitchField.vue') },
  table: {
    load: () => import('./widgets/table/FmFormTable.vue'),
    props: (field) => ({ table: (field as LiveField).table }),
  },
  targetselect: { load: () => import('./widgets/targetselect/TargetSelect.vue') },
  text: {
    load: () => import('../shared/blocks/TextBlock.vue'),
    props: ({ widget, value }) => ({ widget, value }),
  },
  textarea: { load: () => import('./widgets/textarea/TextareaField.vue') },
  thirdPlugins: { load: () => import('./widgets/thirdPlugins/ThirdPlugin.vue') },
  time: { load: () => import('./widgets/time/TimeField.vue') },
  user: {
    load: () => import('./widgets/user/UserField.vue'),
    loadLogic: () => import('../shared/people/useDetailFill').then((code) => code.useAutoFillFromUser),
  },
  userorgan: {
    load: () => import('./widgets/userorgan/UserOrganField.vue'),
    loadLogic: () => import('../shared/people/useDetailFill').then((code) => code.useAutoFillFromUserOrgan),
  },
  validatecode: { load: () => import('./widgets/validatecode/PcValidateCode.vue') },
})
