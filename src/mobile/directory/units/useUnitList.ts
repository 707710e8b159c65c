import { computed, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { trustGateways } from '@/common/http/trustedGateways'
import { readStored } from '@/common/use/changeStored'
import { useLatest } from '@/common/use/useLatest'
import { useModuleLayout } from '@/smallModules/layout/useModuleLayout'
import { dataOf, useReading } from '@/smallModules/read/useReading'
import {
  findMenuListByEnterpriseId,
  findMenuListOfUnit,
  queryMyEnterpriseOrganList,
} from '../../api/addressBookService'
import { rowsOf, type UnitListRow } from './unitRows'

/** The shell may have stored which rows are open at the start, by their positions. */
async function readOpenPositions(): Promise<number[]> {
  const stored = await readStored<number>('openIndexAry').catch(() => [])
  return stored.length ? stored : [0]
}

/** Whoever taps a row so soon after it has opened by itself saw it closed, and wants it open. */
const SURPRISE_MS = 500

async function menusOf({ unit: { enterpriseId, businessDomainGateway } }: UnitListRow) {
  const answer = businessDomainGateway
    ? findMenuListOfUnit(businessDomainGateway, enterpriseId)
    : findMenuListByEnterpriseId(enterpriseId)
  return dataOf(await answer) ?? []
}

export function useUnitList() {
  const { successGetUserInfo } = useModuleLayout()
  const latest = useLatest()
  const rows = shallowRef<UnitListRow[]>([])
  let openPositions: Promise<number[]> = readOpenPositions()
  /** The rows whose menus were asked for by a tap. */
  const waiting = new Set<string>()
  /** The row that opened by itself last, and when. */
  let opened = { key: '', at: 0 }

  function change(key: string, changes: Partial<UnitListRow>) {
    rows.value = rows.value.map((row) => (row.key === key ? { ...row, ...changes } : row))
  }

  /**
   * One after the other; a row whose menu does not come stays closed. The menus `before` stand there until the new ones
   * come: a refreshed list must not jump.
   */
  async function openRemembered(isLatest: () => boolean, before: UnitListRow[]) {
    const remembered = (await openPositions).flatMap((position) => rows.value[position] ?? [])
    for (const { key, unit } of remembered) {
      const known = before.find(
        ({ unit: { enterpriseId }, menus }) => enterpriseId === unit.enterpriseId && menus,
      )
      if (known) change(key, { isOpen: true, menus: known.menus })
    }
    for (const row of remembered) {
      try {
        const menus = await menusOf(row)
        if (!isLatest()) return
        // One that had a menu may have been closed by a tap meanwhile.
        const hadMenu = rows.value.some(({ key, menus: old }) => key === row.key && old)
        change(row.key, hadMenu ? { menus } : { isOpen: true, menus })
        if (!hadMenu) opened = { key: row.key, at: Date.now() }
      } catch (failure) {
        alreadyShown(failure)
      }
    }
  }

  const units = useReading(async () => {
    const isLatest = latest.start()
    await successGetUserInfo()
    const list = dataOf(await queryMyEnterpriseOrganList()) ?? []
    if (!isLatest()) return list
    trustGateways(...list.map(({ businessDomainGateway }) => businessDomainGateway))
    const before = rows.value
    rows.value = rowsOf(list)
    void openRemembered(isLatest, before)
    return list
  }, '获取企业列表失败')

  async function toggle(row: UnitListRow) {
    if (waiting.has(row.key)) return
    if (row.isOpen && row.key === opened.key && Date.now() - opened.at < SURPRISE_MS) return
    waiting.add(row.key)
    try {
      const menus = row.isOpen || row.menus?.length ? row.menus : await menusOf(row)
      change(row.key, { menus, isOpen: !row.isOpen })
    } catch (failure) {
      alreadyShown(failure)
    } finally {
      waiting.delete(row.key)
    }
    openPositions = Promise.resolve(rows.value.flatMap(({ isOpen }, position) => (isOpen ? position : [])))
  }

  return {
    units,
    rows: computed(() => rows.value),
    toggle,
  }
}
