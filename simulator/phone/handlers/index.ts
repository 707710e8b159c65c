import { pageHandlers, pageKeys } from './pages'
import { recordHandlers, recordKeys } from './records'

export const handlers = { ...pageHandlers, ...recordHandlers }
export const customKeys = { ...pageKeys, ...recordKeys }
