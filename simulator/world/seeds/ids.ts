/** Seeds name a post by what it is called at the start; a renamed post keeps this id. */
export const postIdOf = (enterpriseId: string, postName: string) => `post-${enterpriseId}-${postName}`
