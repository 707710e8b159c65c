import { inject, type InjectionKey } from 'vue'
import type { RecordDetail } from './recordDetail'

export const detailKey: InjectionKey<RecordDetail> = Symbol('record detail')

/** The state of the detail that a part stands in. */
export const useDetail = () => inject(detailKey) as RecordDetail
