import FmGenerateForm from '@/quorixMobile/form-engine/desktop/FmGenerateForm.vue'
import { desktopWidgets } from '@/quorixMobile/form-engine/desktop/registry'
import { prepareEngine } from './engine'
import type { Contender } from './fields'

const prepare: Contender = (name) => prepareEngine(name, { shell: FmGenerateForm, widgets: desktopWidgets })

export default prepare
