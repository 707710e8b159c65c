export const membershipEmbeds = {}
