export const serviceEmbeds = {}
