/**
 * Returns the id of a post (a job position). `postName` is the original name of the post, because the id does
 * not change when the post is renamed.
 */
export const postIdOf = (enterpriseId: string, postName: string): string => `post-${enterpriseId}-${postName}`
