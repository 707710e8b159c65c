import { gatewayUrl } from '../gateways/hosts'
import { ANY_PORT } from './externalDevices'

/**
 * Returns the URLs of the sample videos and pictures. Omit `port` for URLs in stored pages and diagrams.
 * These URLs then contain a placeholder, which the backend replaces by its port when it sends the page or
 * diagram.
 */
export const mediaAddresses = (port: number | string = ANY_PORT) => ({
  film: `${gatewayUrl('foreign', port)}/video/inspection.mp4`,
  /** The same video as a stream with subtitles. */
  stream: `${gatewayUrl('foreign', port)}/video/inspection.m3u8`,
  framePage: `${gatewayUrl('foreign', port)}/pages/hours`,
  cover: (pictureId: string) => `${gatewayUrl('business', port)}/storage/unauth/downloadImage/${pictureId}`,
})
