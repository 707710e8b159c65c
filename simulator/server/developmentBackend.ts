import { createBackend } from '../gateways/backend'
import { serveBackend } from './serveBackend'

/**
 * The backend of the development server. Vite runs this file again when a service or a seed changes. All
 * records are then reset.
 */
export default serveBackend(createBackend())
