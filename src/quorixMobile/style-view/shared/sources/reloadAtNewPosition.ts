import type { SourceMembers } from '../../runtime/types'

/**
 * Call this when the user has pulled down the list of a data source. If the list shows nearby places, loads it
 * again with the new position of the phone. Otherwise a user who has driven to another place would still see the
 * distances from the previous place. Does nothing for other lists.
 */
export function reloadAtNewPosition(page: SourceMembers, key = ''): void {
  if (page.dataSourceOptionsMap[key]?.dataSource.locationFlag) void page.readSourceAgain(key)
}
