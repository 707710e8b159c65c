/**
 * The unit in which the current page is open. Undefined outside the main module, and if the user belongs to no
 * unit.
 * It has a file of its own, because the store of the main module sets it. If the store imported `openPage`, the
 * memorandum would load that code, too, when it starts.
 */
export let unitOfPage: string | undefined

export function setUnitOfPage(enterpriseId: string | undefined): void {
  unitOfPage = enterpriseId
}
