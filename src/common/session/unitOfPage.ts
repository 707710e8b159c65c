/**
 * The unit in which the current page is open. Undefined outside the main module, and if the user belongs to no
 * unit.
 * The store of the main module sets this variable. It is not in the file of `openPage`, because the build puts
 * the store and the code that it imports into one file, which the memorandum also loads when it starts.
 */
export let unitOfPage: string | undefined

export function setUnitOfPage(enterpriseId: string | undefined): void {
  unitOfPage = enterpriseId
}
