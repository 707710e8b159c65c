import companyMenus from '@simulator/data/menus/portals/companyArticles'

const [news] = companyMenus

/** Five records in the format of the server's responses. Every list in both portals shows them. */
export const records = (news?.records?.() ?? []).slice(0, 5).map(({ values, ...record }) => ({
  ...record,
  businessData: JSON.stringify(values),
  showData: JSON.stringify({ ...values, imageupload_cover: '', input_fee: '免费' }),
}))
