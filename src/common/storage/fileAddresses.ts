import { joinAddress } from '../http/address'

/**
 * Creates a function that returns the address of a stored file. Without a file id, the function returns an
 * empty text. So a view can check whether there is a picture to render.
 */
const below = (path: string) => (gateway: string, id?: string | null) =>
  id ? joinAddress(gateway, path + encodeURIComponent(id)) : ''

/** Returns the address of a stored picture, to display it. */
export const storageImageUrl = below('/storage/unauth/downloadImage/')

/** Returns the address of a stored file, to download it or to pass it to the native app. */
export const storageFileUrl = below('/storage/unauth/download/')

/** Returns the address of a picture that an administrator has chosen for a button, a page or a card. */
export const designImageUrl = below('/basic/unauth/downloadImage/')

/** Returns the address of a file that belongs to a task. */
export const taskFileUrl = below('/task/unauth/download/')

/** Returns the address of a picture that belongs to an approval. */
export const approvalImageUrl = below('/approval/unauth/downloadImage/')

/** Returns the address of a person's photo on the registry. `id` is the id of the identity. */
export const identityPhotoUrl = below('/registry/unauth/registry/identity/photo/')

/** Returns the address of a unit's logo on the registry. `id` is the id of the unit. */
export const unitLogoUrl = below('/registry/unauth/registry/enterprise/logo/')
