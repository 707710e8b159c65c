import { computed, shallowRef, watch } from 'vue'
import { settings } from './settings'
import { stack, type WebView } from './stack'
import { invoke, post } from './webViews'

export const KEYBOARD_HEIGHT = 290

const typingIn = shallowRef<WebView>()

/** The web view for which the simulated keyboard is open. */
export const keyboardOwner = computed(() =>
  settings.value.hasSoftKeyboard && typingIn.value === stack.at(-1) ? typingIn.value : undefined,
)

export function setTyping(view: WebView, isTyping: boolean): void {
  if (isTyping) typingIn.value = view
  else if (typingIn.value === view) typingIn.value = undefined
}

export function hideKeyboard(): void {
  if (typingIn.value) post(typingIn.value, { kind: 'blur' })
  typingIn.value = undefined
}

watch(keyboardOwner, (owner, former) => {
  const info = JSON.stringify({ height: KEYBOARD_HEIGHT })
  if (former) invoke(former, 'keyBoardWillHidden', info)
  if (owner) invoke(owner, 'keyBoardWillShow', info)
})
