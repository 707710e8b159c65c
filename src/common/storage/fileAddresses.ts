import { joinAddress } from '../http/address'

/** Without an id the address is empty, so that a view can test it before it draws a picture. */
const below = (path: string) => (gateway: string, id?: string | null) =>
  id ? joinAddress(gateway, path + encodeURIComponent(id)) : ''

/** A stored picture, to be shown. */
export const storageImageUrl = below('/storage/unauth/downloadImage/')

/** A stored file, to be saved or handed to the shell. */
export const storageFileUrl = below('/storage/unauth/download/')

/** A picture that a designer chose for a button, a page or a card. */
export const designImageUrl = below('/basic/unauth/downloadImage/')

export const taskFileUrl = below('/task/unauth/download/')

export const approvalImageUrl = below('/approval/unauth/downloadImage/')

/** On the registry, by the identity's id. */
export const identityPhotoUrl = below('/registry/unauth/registry/identity/photo/')

/** On the registry, by the unit's id. */
export const unitLogoUrl = below('/registry/unauth/registry/enterprise/logo/')
