// The messages between a page's bridge and the simulated phone. The page and the phone have different host
// names, so they communicate with `postMessage`.

/** A message from a page to the phone. */
export type PageMessage =
  | { kind: 'started' }
  | { kind: 'call'; name: string; payload: unknown; callId?: number }
  | { kind: 'history'; canGoBack: boolean }
  | { kind: 'typing'; isTyping: boolean }
  | { kind: 'backKey' }

/** A message from the phone to a page. */
export type PhoneMessage =
  | { kind: 'answer'; callId: number; answer?: string }
  | { kind: 'invoke'; name: string; value: unknown }
  | { kind: 'network'; isOnline: boolean }
  | { kind: 'goBack' }
  | { kind: 'blur' }
  // The next two messages are only sent to a page in its own browser tab, which shows the phone as an
  // overlay.
  | { kind: 'listening' }
  | { kind: 'cover'; isCovered: boolean }

/**
 * What a page must know before its first script runs. The phone passes this data as the name of the page's
 * frame.
 */
export interface WebViewSetup {
  key: string
  userAgent: string
}
