/*
 * Ties the businessobject type to a Vue component imported only when load runs.
 */
import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({ types: ['businessobject'], load: () => import('./BusinessObjectMobile.vue') })
