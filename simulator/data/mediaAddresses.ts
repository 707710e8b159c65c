import { gatewayUrl } from '../gateways/hosts'
import { ANY_PORT } from './externalDevices'

/** Without a port they are for a style definition, where whoever serves it fills the port in. */
export const mediaAddresses = (port: number | string = ANY_PORT) => ({
  film: `${gatewayUrl('foreign', port)}/video/inspection.mp4`,
  /** The same as a playlist with subtitles. */
  stream: `${gatewayUrl('foreign', port)}/video/inspection.m3u8`,
  framePage: `${gatewayUrl('foreign', port)}/pages/hours`,
  cover: (pictureId: string) => `${gatewayUrl('business', port)}/storage/unauth/downloadImage/${pictureId}`,
})
