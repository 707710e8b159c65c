export const membershipComponents = {}
