/**
 * Returns the id of a post. It contains the name that the post has at the start, and does not change when the
 * post is renamed.
 */
export const postIdOf = (enterpriseId: string, postName: string): string => `post-${enterpriseId}-${postName}`
