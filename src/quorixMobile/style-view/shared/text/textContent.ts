import { isRecord } from '@/common/json'
import { cleanHtml } from '@/common/ui/html/cleanHtml'
import { validateMobile } from '@/quorixMobile/form-engine/core/values'
import type { TextStyleConfig } from './textStyleConfig'

export interface Contact {
  userName?: string
  phone?: string | number | null
}

/** Cleaning is dear, and most texts are plain. */
export const mayHoldMarkup = (text: string) => /[<&]/.test(text)

export function htmlToText(markup: string): string {
  if (!mayHoldMarkup(markup)) return markup
  return new DOMParser().parseFromString(cleanHtml(markup), 'text/html').body.textContent
}

/** The text that a view shows of its content; a list or an object shows none. */
export function textContent(content: unknown, config: TextStyleConfig): string {
  if (config.textContentText) return config.textContentText
  if (typeof content !== 'string' && typeof content !== 'number') return ''
  return config.removeFuwenben ? htmlToText(String(content)) : String(content)
}

/** The tags of a tag list. A mock-up shows two, whatever the content. */
export function splitContent(content: unknown, isSample: boolean): unknown[] {
  if (isSample) return [content, content]
  return typeof content === 'string' ? content.split(',') : [content]
}

/** The contacts in a content, which comes out of a record and may hold anything. */
export const contactsOf = (content: unknown): Contact[] =>
  Array.isArray(content) ? content.filter(isRecord) : []

const LANDLINE = /^(0\d{2,3}-?)?\d{7,8}(-\d{1,6})?$/

export const isPhoneNumber = (text: string) => LANDLINE.test(text) || validateMobile(text)

/** Only what a keypad has gets into the address. */
export const telAddress = (phone: Contact['phone']) => `tel:${String(phone ?? '').replace(/[^\d+,-]/g, '')}`
