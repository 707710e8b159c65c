// Listeners that every module has. They come right after its start, which they would make longer.
import { watchReturnKey } from './input/returnKey'
import { watchTaps } from './watchTaps'

watchTaps()
watchReturnKey()
