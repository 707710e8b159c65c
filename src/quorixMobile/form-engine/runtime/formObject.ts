import { markRaw, proxyRefs, toRef, toRefs } from 'vue'
import { mayLoadLists } from '@/quorixMobile/designers-code/scripts'
import { installScriptGlobals } from '../../foundation/scriptGlobals'
import { arrayValueTypes } from '../core/values'
import { createFunctionsForAllFields } from './allFields'
import type { FormParts } from './formParts'
import { SELECT_TYPES } from './formState'
import type { LiveForm } from './liveTypes'
import { createNewerCheck } from './valueTimes'

/** The functions that need several parts of the form. */
type FormActions = Pick<LiveForm, 'getData' | 'submitForm' | 'reset' | 'refresh' | 'commitTyped'>

/** Creates the form object from its parts. Its members are explained in `Form` and `LiveForm`. */
export function createFormObject(parts: FormParts, actions: FormActions): LiveForm {
  const {
    props,
    shell,
    state,
    status,
    valuesAndTexts,
    display,
    scripts,
    channels,
    fields,
    requests,
    pending,
  } = parts
  const { maps } = state.index

  // `toRef` is for plain members of `state` that are replaced later. Without it, the form object would keep their first value.
  const members = {
    platform: shell.platform,
    alertSuccess: shell.alertSuccess,
    alertError: shell.alertError,
    emit: shell.emit,
    logicOf: shell.logicOf,

    data: state.data,
    formValue: state.formValue,
    containerKey: state.containerKey,
    editFlag: state.editFlag,
    models: state.models,
    initData: toRef(state, 'initData'),
    resetModels: toRef(state, 'resetModels'),
    rules: toRef(state, 'rules'),
    wqspPartyUserFields: state.peopleLists.wqspPartyUserFields,
    wqspSendMessageFields: state.peopleLists.wqspSendMessageFields,
    fieldsMap: maps.fieldsMap,
    modelFieldsMap: maps.modelFieldsMap,

    isTrusted: scripts.compiler.isTrusted,
    mayLoadLists: mayLoadLists(props.data ?? undefined),
    compileTemplate: scripts.compiler.compileTemplate,
    eventFunction: scripts.eventFunction,

    ...status,
    ...actions,
    ...createFunctionsForAllFields(fields.validator.fields),
    unsavedFileIds: new Set<string>(),

    getShowData: valuesAndTexts.getShowData,
    getSearchData: valuesAndTexts.getSearchData,
    setData: valuesAndTexts.setData,
    setShowData: valuesAndTexts.setShowData,
    onFieldChange: channels.onFieldChange,

    waitFor: pending.waitFor,
    afterUpdate: pending.afterUpdate,
    settled: pending.settled,
    _sendRequest: requests._sendRequest,
    sendWithoutHoldingSave: requests.sendWithoutHoldingSave,
    addParamsToSource: requests.dataSources.addParamsToSource,

    displayFields: display.displayFields,
    bindDisplayFields: display.bindDisplayFields,
    display: display.display,
    hide: display.hide,
    displayOrHide: display.displayOrHide,
    setDisabled: display.setDisabled,
    disabled: display.disabled,
    setButtonLoading: display.setButtonLoading,

    revealed: parts.showField.revealed,
    scrollToField: parts.showField.scrollToField,

    validator: fields.validator,
    validateField: fields.validateField,
    validateData: fields.validateData,
    clearValidate: fields.validator.clear,
    fieldOf: fields.fieldOf,
    createNewerCheck: () => createNewerCheck(fields.scope),
  }

  /** Our own code does not use these members, but administrators' scripts do. So their names must stay. */
  const membersForScripts = {
    ...installScriptGlobals(),
    ...requests.dataSources,
    ...maps,
    buttonFuns: scripts.buttonFuns,
    formMaikingPlugin: state.data.config.jsFunName ?? '',
    defModels: toRef(state, 'defModels'),
    showModels: toRef(valuesAndTexts.showModels),
    selectTypes: SELECT_TYPES,
    defArrayTypes: [...arrayValueTypes],
    isShow: true,
    $refs: toRef(() => ({ formRef: shell.formRef() })),
  }

  // The prepared `data` in `members` replaces the prop `data`.
  return markRaw(proxyRefs({ ...toRefs(props), ...membersForScripts, ...members }))
}
