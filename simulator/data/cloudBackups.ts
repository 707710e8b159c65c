import { sampleTime } from '../world/clock'

export const backupServers = [
  {
    domainId: 'backup-1',
    domainName: '杭州一号备份中心',
    serviceProvider: '青禾云服务',
    serviceProviderContact: '400-800-1001',
    servicePrice: '免费',
  },
  {
    domainId: 'backup-2',
    domainName: '宁波备份中心',
    serviceProvider: '远山数据',
    serviceProviderContact: '0574-87001002',
    servicePrice: '5元/月',
  },
  {
    domainId: 'backup-3',
    domainName: '贵阳灾备中心',
    serviceProvider: '华川信息',
    serviceProviderContact: '0851-86001003',
    servicePrice: '12元/月',
  },
]

export interface SimulatedBackup {
  id: string
  userId: string
  type: string
  title: string
  content: unknown
}

export const cloudBackups = (): SimulatedBackup[] => [
  {
    id: 'backup-broken',
    userId: 'user-wangfang',
    type: 'card',
    title: sampleTime(-30, '21:14'),
    // This backup is not complete, because an older app version was interrupted during the upload. It does
    // not contain the cards of other people.
    content: { enterpriseCard: [] },
  },
]
