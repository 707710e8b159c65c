// The actions of a style page that need more than a request to the native app. This code is not loaded
// together with the page. It is loaded when the page is idle, or when the user's tap needs it.
export { openPopup } from '../popups/openPopup'
export { businessButtonClick } from './buttons'
export { onlineCustomerService, phoneCustomerService } from './customerService'
export { toUserDetails } from './ownRecord'
export { shareUnitAdd, styleShare } from './shares'
