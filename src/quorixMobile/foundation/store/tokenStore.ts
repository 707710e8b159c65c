import { tabStorage } from '@/common/session/textStorage'

// Stores the token until the web view closes. So the token is still there after the page is reloaded.
const KEY = 'Personal-Token'

export const getStoredToken = (): string | undefined => tabStorage.get(KEY)
export const storeToken = (token: string) => tabStorage.set(KEY, token)
export const removeStoredToken = () => tabStorage.remove(KEY)
