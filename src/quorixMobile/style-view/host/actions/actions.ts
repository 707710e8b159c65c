// Contains the larger actions of a style page. Small actions, such as opening a page, are in `carryOut.ts`.
// This code is loaded after the page: when the page is idle, or when the user taps something that needs it.
export { openPopup } from '../popups/openPopup'
export { businessButtonClick } from './buttons'
export { onlineCustomerService, phoneCustomerService } from './customerService'
export { toUserDetails } from './ownRecord'
export { shareUnitAdd, styleShare } from './shares'
