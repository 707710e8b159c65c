import { gatewayUrl } from '../gateways/hosts'
import { ANY_PORT } from './externalDevices'

/**
 * Returns the addresses of the sample media. Omit `port` if the addresses are part of a stored style page or
 * scene. They then contain a placeholder, and the backend inserts its port when it sends the page or scene.
 */
export const mediaAddresses = (port: number | string = ANY_PORT) => ({
  film: `${gatewayUrl('foreign', port)}/video/inspection.mp4`,
  /** The same video as a stream with subtitles. */
  stream: `${gatewayUrl('foreign', port)}/video/inspection.m3u8`,
  framePage: `${gatewayUrl('foreign', port)}/pages/hours`,
  cover: (pictureId: string) => `${gatewayUrl('business', port)}/storage/unauth/downloadImage/${pictureId}`,
})
