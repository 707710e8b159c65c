import { tabStorage } from '@/common/session/tabStorage'

// The token is kept in the storage of the browser tab. There it survives a reload of the page, and is deleted
// when the web view closes.
const KEY = 'Personal-Token'

export const getStoredToken = () => tabStorage.get(KEY)
export const storeToken = (token: string) => tabStorage.set(KEY, token)
export const removeStoredToken = () => tabStorage.remove(KEY)
