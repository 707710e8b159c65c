// The larger actions of a style page. (An action that only sends a request to the native app is not in this
// file.) This code is loaded after the page: when the page is idle, or when the user taps something that
// needs it.
export { openPopup } from '../popups/openPopup'
export { businessButtonClick } from './buttons'
export { onlineCustomerService, phoneCustomerService } from './customerService'
export { toUserDetails } from './ownRecord'
export { shareUnitAdd, styleShare } from './shares'
