// Sample endpoints from which forms load choices, check values and fill other fields. Administrators enter
// the addresses of such endpoints when they design a form.
import type { Context } from 'hono'
import {
  announcements,
  knownCustomers,
  leaveTypes,
  productCategories,
  products,
} from '../../data/formLookups'
import { defineService, ok, pageOf } from '../service'

/**
 * Returns the fields of a request. A form may call each endpoint with GET or with POST, as its administrator
 * has chosen.
 */
async function fieldsOf(c: Context): Promise<Record<string, string | undefined>> {
  return c.req.method === 'GET' ? c.req.query() : c.req.json<Record<string, string>>().catch(() => ({}))
}

export default defineService('business', (app, db) => {
  const serveLookup = (
    name: string,
    find: (fields: Record<string, string | undefined>, c: Context) => unknown,
  ) => app.on(['GET', 'POST'], `/forms/auth/${name}`, async (c) => ok(find(await fieldsOf(c), c)))

  serveLookup('leaveTypes', () => db(leaveTypes))
  serveLookup('categories', () => db(productCategories))
  serveLookup('products', () => db(products))
  serveLookup('productsOfCategory', ({ categoryId }) =>
    db(products).filter((one) => one.categoryId === categoryId),
  )
  serveLookup('customers', ({ name = '' }) => db(knownCustomers).filter((one) => one.name.includes(name)))
  serveLookup('customerByCode', ({ code }) => db(knownCustomers).find((one) => one.code === code) ?? {})
  serveLookup('announcements', (_, c) => pageOf(c, db(announcements)))

  serveLookup('checkCustomerName', ({ name }) =>
    db(knownCustomers).some((one) => one.name === name)
      ? { result: false, message: '该客户已存在' }
      : { result: true },
  )
})
