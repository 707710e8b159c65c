// All that a host does beyond asking the shell for a screen. It is loaded with the first tap that needs it.
export { openPopup } from '../popups/openPopup'
export { businessButtonClick } from './buttons'
export { onlineCustomerService, phoneCustomerService } from './customerService'
export { toUserDetails } from './ownRecord'
export { shareUnitAdd, styleShare } from './shares'
