import type { Paging } from '@/common/types/envelope'
import { backupServers, cloudBackups, type SimulatedBackup } from '../../data/cloudBackups'
import { newId } from '../../world/db'
import { defineService, ok, errorResponse } from '../service'

const HISTORY = '/personal/auth/cloud/history'

export default defineService(['registry', 'units'], (app, { everywhere: db }) => {
  app.post('/registry/unauth/domain/queryCloudBackupBusinessDomain', () => ok(backupServers))

  const ownOf = (userId: string) => db(cloudBackups).filter((backup) => backup.userId === userId)

  app.post(`${HISTORY}/query`, async (c) => {
    const { type, pageNum, pageSize } = await c.req.json<Paging & { type: string }>()
    const backups = ownOf(c.var.user.userId).filter((backup) => backup.type === type)
    const list = backups.slice((pageNum - 1) * pageSize, pageNum * pageSize)
    return ok({ list: list.map(({ id, title }) => ({ id, title, type })), total: backups.length })
  })

  app.post(`${HISTORY}/create`, async (c) => {
    const backup = await c.req.json<Omit<SimulatedBackup, 'id'>>()
    db(cloudBackups).unshift({ ...backup, id: newId(db, 'backup'), userId: c.var.user.userId })
    return ok()
  })

  app.post(`${HISTORY}/delete`, async (c) => {
    const { id } = await c.req.json<{ id: string }>()
    const at = db(cloudBackups).findIndex((backup) => backup.id === id && backup.userId === c.var.user.userId)
    if (at < 0) return errorResponse(400, '备份不存在')
    db(cloudBackups).splice(at, 1)
    return ok()
  })

  app.get('/personal/auth/cloud/storage/download/:id', (c) => {
    const backup = ownOf(c.var.user.userId).find(({ id }) => id === c.req.param('id'))
    return backup ? ok({ content: JSON.stringify(backup.content) }) : errorResponse(400, '备份不存在')
  })
})
