/**
 * Takes the focus from the text field in which the user is typing. When the user taps a save button, the text field may
 * still have the focus. An input method, for example for Chinese, may also hold letters that are not in the field yet.
 * When the text field loses the focus, its text is complete.
 */
export function endTyping(): void {
  const { activeElement } = document
  const isTextField = activeElement?.matches('input, textarea, [contenteditable]')
  if (isTextField && activeElement instanceof HTMLElement) activeElement.blur()
}
