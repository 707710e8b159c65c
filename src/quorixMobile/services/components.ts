export const serviceComponents = {}
