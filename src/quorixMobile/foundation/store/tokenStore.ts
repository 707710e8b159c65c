import { tabStorage } from '@/common/session/tabStorage'

// In the tab's storage the token survives a reload of the page and goes with the web view.
const KEY = 'Personal-Token'

export const getStoredToken = () => tabStorage.get(KEY)
export const storeToken = (token: string) => tabStorage.set(KEY, token)
export const removeStoredToken = () => tabStorage.remove(KEY)
