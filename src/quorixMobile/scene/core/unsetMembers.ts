// In a stored scene, properties without a value are null. These properties are removed when the scene is
// loaded, and added again when the scene is saved.
import { withoutNullFields } from '@/common/json'

export { withNullFieldsRestored } from '@/common/json'

/**
 * In this property, null values are not removed. It contains the parameters of a link, and a parameter may
 * have the value null.
 */
const VALUES = 'linkArgs'

/**
 * Returns a copy without the properties that are null. Used for all data that comes from the server or from
 * the designer.
 */
export const withoutNullProperties = <T>(stored: T): T => withoutNullFields(stored, VALUES)
