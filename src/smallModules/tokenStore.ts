import { tabStorage } from '@/common/session/textStorage'

export const getStoredToken = (): string | undefined => tabStorage.get('Business-Token')
export const storeToken = (token: string) => tabStorage.set('Business-Token', token)
export const storePersonalToken = (token: string) => tabStorage.set('Personal-Token', token)
