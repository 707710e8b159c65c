import DOMPurify from 'dompurify'

const FORM_PARTS = [
  'form',
  'input',
  'button',
  'select',
  'optgroup',
  'option',
  'datalist',
  'textarea',
  'label',
]

/** Stored markup without anything that runs, restyles the page around it or poses as a form of ours. */
export const cleanHtml = (markup: string) =>
  DOMPurify.sanitize(markup, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'dialog', ...FORM_PARTS],
    FORBID_ATTR: ['contenteditable'],
  })
