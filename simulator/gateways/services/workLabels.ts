// The labels that users create for their work. The list of all work and the list of targets have separate
// labels, but the same operations.
import { collectionLabels, targetLabels } from '../../data/workLabels'
import { newId } from '../../world/db'
import { defineService, ok, Refused } from '../service'
import { marksOf, workUnderLabel } from '../work/workMarks'

const SETS = [
  { path: '/target/auth/assemble/label', seed: collectionLabels },
  { path: '/target/auth/label', seed: targetLabels },
]

export default defineService('units', (app, db) => {
  for (const { path, seed } of SETS) {
    const labelsOf = (identityId: string) => db(seed).filter((label) => label.identityId === identityId)

    function labelOf(identityId: string, labelId: string) {
      const label = labelsOf(identityId).find((own) => own.labelId === labelId)
      if (!label) throw new Refused(404, '标签不存在')
      return label
    }

    app.get(`${path}/queryMyLabelList`, (c) => ok(labelsOf(c.var.user.identityId)))

    app.post(`${path}/save`, async (c) => {
      const { identityId } = c.var.user
      const { id, labelName } = await c.req.json<{ id?: string; labelName: string }>()
      if (id) return ok(Object.assign(labelOf(identityId, id), { labelName }).labelId)
      const labelId = newId(db, 'label')
      db(seed).push({ labelId, labelName, identityId })
      return ok(labelId)
    })

    app.delete(`${path}/delete/:id`, (c) => {
      const label = labelOf(c.var.user.identityId, c.req.param('id'))
      db(seed).splice(db(seed).indexOf(label), 1)
      marksOf(db, label.identityId).labelled.delete(label.labelId)
      return ok(true)
    })

    for (const [operation, change] of [
      ['batchAdd', 'add'],
      ['batchDelete', 'delete'],
    ] as const)
      app.post(`${path}/realtion/${operation}`, async (c) => {
        const body = await c.req.json<{ labelId: string; workIdList: string[] }>()
        const { identityId, labelId } = labelOf(c.var.user.identityId, body.labelId)
        for (const workId of body.workIdList) workUnderLabel(db, identityId, labelId)[change](workId)
        return ok(true)
      })
  }
})
