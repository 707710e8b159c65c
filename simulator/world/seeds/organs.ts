/*
 * Flattens the nested charts into plain lists of organisations and posts for all units. The ids
 * come from the same helpers that the seeds for people use, so both sides match.
 */
import { STAFF, type Organ, type Post, type Unit } from '../types'
import { castPostNames } from './cast'
import { allBranches, charts, organIdOf, type Branch } from './charts'
import { postIdOf } from './ids'
import { units } from './units'

export const rootOf = ({ enterpriseId, enterpriseName }: Unit): Organ => ({
  organId: `organ-${enterpriseId}`,
  organName: enterpriseName,
  enterpriseId,
  parentId: '',
  dataSource: STAFF,
})

/**
 * Parents come before their children. A branch without its own `dataSource` inherits it, so school
 * classes get the one of 'school-pupils'.
 */
const withAllBelow = (parent: Organ, branches: Branch[] = []): Organ[] => [
  parent,
  ...branches.flatMap((branch) => {
    const organ = {
      organId: organIdOf(branch),
      organName: branch.name,
      enterpriseId: parent.enterpriseId,
      parentId: parent.organId,
      dataSource: branch.dataSource ?? parent.dataSource,
    }
    return withAllBelow(organ, branch.children)
  }),
]

export const organs = (): Organ[] =>
  units.flatMap((unit) => withAllBelow(rootOf(unit), charts[unit.enterpriseId]))

export const posts = (): Post[] =>
  units.flatMap(({ enterpriseId }) => {
    const charted = allBranches(charts[enterpriseId]).flatMap((branch) => branch.posts)
    // The id depends on the name, so a post such as '客户经理', which is in the cast and in several
    // teams, must appear only once.
    return [...new Set([...castPostNames(enterpriseId), ...charted])].map((postName) => ({
      postId: postIdOf(enterpriseId, postName),
      postName,
      enterpriseId,
    }))
  })
