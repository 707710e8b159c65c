import { gatewayUrl } from '../gateways/hosts'
import { ANY_PORT } from './externalDevices'

/**
 * Returns the addresses of the sample media. For a style definition, omit the port: the addresses then
 * contain a placeholder, which is replaced when the definition is sent.
 */
export const mediaAddresses = (port: number | string = ANY_PORT) => ({
  film: `${gatewayUrl('foreign', port)}/video/inspection.mp4`,
  /** The same video as a stream with subtitles. */
  stream: `${gatewayUrl('foreign', port)}/video/inspection.m3u8`,
  framePage: `${gatewayUrl('foreign', port)}/pages/hours`,
  cover: (pictureId: string) => `${gatewayUrl('business', port)}/storage/unauth/downloadImage/${pictureId}`,
})
