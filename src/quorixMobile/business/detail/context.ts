import { inject, type InjectionKey } from 'vue'
import type { RecordDetail } from './recordDetail'

export const detailKey: InjectionKey<RecordDetail> = Symbol('record detail')

/** Returns the state of the detail page that contains the calling component. */
export const useDetail = () => inject(detailKey) as RecordDetail
