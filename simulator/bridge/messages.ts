// What a page's bridge and the phone say to each other. They live on different host names, so all is posted.

export type PageMessage =
  | { kind: 'started' }
  | { kind: 'call'; name: string; payload: unknown; callId?: number }
  | { kind: 'history'; canGoBack: boolean }
  | { kind: 'typing'; isTyping: boolean }
  | { kind: 'backKey' }

export type PhoneMessage =
  | { kind: 'answer'; callId: number; answer?: string }
  | { kind: 'invoke'; name: string; value: unknown }
  | { kind: 'network'; isOnline: boolean }
  | { kind: 'goBack' }
  | { kind: 'blur' }
  // These two go only to a page in a tab of its own, which carries the phone as an overlay.
  | { kind: 'listening' }
  | { kind: 'cover'; isCovered: boolean }

/** What a page must know before its first script runs. It travels as the name of its frame. */
export interface WebViewSetup {
  key: string
  userAgent: string
}
