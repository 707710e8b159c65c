import { createBackend } from '../gateways/backend'
import { serveBackend } from './serveBackend'

/** This file runs again, with fresh records, whenever a service or a seed changes. */
export default serveBackend(createBackend())
