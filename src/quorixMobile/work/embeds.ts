export const workEmbeds = {}
