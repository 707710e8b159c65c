// Commands for searching the alumni directory.
import { alumni, type Alumnus } from '../../../data/alumni/members'
import { findPerson } from '../../../world/people'
import type { ModelCommand } from '../commands'

const definition = {
  placeHolder: '搜索姓名或所在城市',
  searchColumnList: [
    { key: 'faculty', name: '院系', type: 'list' },
    { key: 'group', name: '年级班级', type: 'area' },
  ],
  fastSearchColumnList: [
    { code: 'classmates', name: '2008届同学' },
    { code: 'contacts', name: '班级联络人' },
  ],
}

const recommended: Record<string, ((one: Alumnus, postName: string) => boolean) | undefined> = {
  classmates: ({ year }) => year === '2008届',
  contacts: (_, postName) => postName === '班级联络人',
}

const optionsOf = (labels: string[]) => [...new Set(labels)].map((label) => ({ label, value: label }))

interface SearchQuery {
  keyword?: string
  searchList?: { key: string; value: string }[]
  fastSearchList?: string[]
}

export default {
  alumniSearch: () => definition,

  /**
   * Returns the options of a search filter. The value of a class is its id, because classes of different
   * years may have the same name.
   */
  alumniOptions(db, { key, value }: { key: string; value?: string }) {
    const all = db(alumni)
    if (key === 'faculty') return optionsOf(all.map(({ faculty }) => faculty))
    if (!value) return optionsOf(all.map(({ year }) => year).sort())
    const classes = new Map(
      all.filter(({ year }) => year === value).map(({ group, organId }) => [organId, group]),
    )
    return [...classes].map(([organId, group]) => ({ label: group, value: organId }))
  },

  alumniMembers(db, { keyword = '', searchList = [], fastSearchList = [] }: SearchQuery) {
    const text = keyword.trim().toLowerCase()
    const passes = (one: Alumnus, { key, value }: { key: string; value: string }) =>
      key === 'faculty' ? one.faculty === value : one.organId === value
    return db(alumni)
      .filter((one) => `${one.name} ${one.city}`.toLowerCase().includes(text))
      .filter((one) => searchList.every((filter) => passes(one, filter)))
      .filter((one) => {
        const postName = findPerson(db, one.identityId)?.postName ?? ''
        return fastSearchList.every((code) => recommended[code]?.(one, postName))
      })
      .map(({ userId, identityId, name, photo, year, group, city, work }) => ({
        userId,
        identityId,
        identityName: name,
        identityPhoto: photo,
        firstLineList: [year, group],
        secondLineList: [city, work],
      }))
  },
} satisfies Record<string, ModelCommand<never>>
