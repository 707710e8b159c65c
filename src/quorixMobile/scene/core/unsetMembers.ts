// A stored scene holds null where nothing is set. In memory such members are absent, and it goes back as it came.
import { withoutUnset } from '@/common/json'

export { nullWhereUnset } from '@/common/json'

/** The parameters of a link are values, and an empty one is a parameter too. */
const VALUES = 'linkArgs'

/** Of whatever the server or a designer has written: its unset members are absent. */
export const absentWhereUnset = <T>(stored: T): T => withoutUnset(stored, VALUES)
