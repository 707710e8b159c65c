// Where the onboarding home leads. Nothing comes back from there.
import { jumpToWebPage } from '@/smallModules/nativeHelper'

type Query = Parameters<typeof jumpToWebPage>[1]

const openInEnterprise = (path: string, query?: Query) =>
  jumpToWebPage(path, { localKey: 'enterprise', ...query })

/** "xiaoyou" seeks schools and alumni associations, "all" any unit. */
export const openJoining = (type?: 'xiaoyou' | 'all') => openInEnterprise('/joinOrgan', type && { type })

export const openCreation = (query?: Query) => openInEnterprise('/createCompany', query)

export const openAlumniCreation = () =>
  openCreation({ category: JSON.stringify({ value: 'E004', label: '', type: 'xiaoyou' }) })

export const openPersonalCreation = () =>
  openInEnterprise('/createPersonalBusiness', { category: JSON.stringify({ value: 'E009', label: '' }) })

export const openApplications = () => jumpToWebPage('/myApplyJoinList')
