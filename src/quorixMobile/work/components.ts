export const workComponents = {}
