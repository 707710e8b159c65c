import companyMenus from '@simulator/data/menus/portals/companyArticles'

const [news] = companyMenus

/** As they come from the server. Every list of both portals shows these five. */
export const records = (news?.records?.() ?? []).slice(0, 5).map(({ values, ...record }) => ({
  ...record,
  businessData: JSON.stringify(values),
  showData: JSON.stringify({ ...values, imageupload_cover: '', input_fee: '免费' }),
}))
