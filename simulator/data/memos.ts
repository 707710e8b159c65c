// Sample memos. 王芳 sees 23 of them in her own list. The last one belongs to 李强, who has entrusted it to her.
import {
  emptyBase,
  HANDOVER,
  type Handover,
  type StoredBase,
  type StoredMemo,
} from '../gateways/memos/storedMemo'
import { now, sampleDay, sampleTime } from '../world/clock'

type Sample = [id: string, title: string, base: Partial<StoredBase>, rest?: Partial<StoredMemo>]

const LI = 'identity-liqiang'
const ZHANG = 'identity-zhangmin'
const WANG = 'identity-wangfang'

const at = (days: number, from: string, to: string) => ({
  startTime: sampleTime(days, from),
  endTime: sampleTime(days, to),
})
const note = (days: number) => ({ dealFlag: '0' as const, startTime: sampleTime(days, '10:00') })
const labels = (...names: string[]) => ({ labelIds: names.map((name) => `memo-label-${name}`) })

const handedTo = (memoType: Handover['memoType'], ...takerIds: string[]) => ({
  handover: {
    memoType,
    takerIds,
    startTime: sampleTime(-1, '09:00'),
    endTime: memoType === HANDOVER.entrusted ? '' : sampleTime(4, '18:00'),
  },
})

const contract = { fileId: 'document-contract', fileName: '采购合同.pdf', fileType: 'pdf' }
const office = { fileId: 'site-office', fileName: '客户办公室.svg', fileType: 'svg' }
const files = {
  attachments: [{ ...contract, attacId: contract.fileId, attacName: contract.fileName }],
  images: [{ ...office, imgId: office.fileId, imgName: office.fileName }],
}

const VOICE_NOTE =
  '<div><div contenteditable="false" id="voice-note" class="wq-audio-container iconfont icon-icon_yuyinbofang">' +
  '<span class="wq-audio-show-time">1"</span></div><br></div>'

const HOSTILE =
  '<p>摘自供应商网页：<b>年底前下单九五折</b></p><script>window.wasAttacked = true</script>' +
  '<img src="data:," onerror="window.wasAttacked = true"><a href="javascript:window.wasAttacked = true">查看报价</a>'

/** A meeting every Monday and Wednesday, from three weeks ago until the end of next January. */
function weeklyMeeting(): Partial<StoredBase> {
  const monday = -((now().day() + 6) % 7) - 21
  const lastDay = `${now().year() + 1}-01-31`
  return {
    ...at(monday, '08:30', '09:00'),
    place: '三楼会议室',
    repitType: 'WEEKLY',
    repitInterval: 1,
    repitWeeks: 'MO,WE',
    repitEndType: '2',
    repitEndTime: `${lastDay} 23:59:00`,
    repitRemark: `每周的周一,周三重复, ${lastDay} 23:59:00以后结束`,
  }
}

const samples = (): Sample[] => [
  [
    'visit',
    '拜访远山贸易，确认续约条款',
    {
      ...at(0, '09:50', '11:10'),
      importDegree: '0',
      place: '滨江区江南大道 88 号',
      content: '<div>带上最新报价单。</div><div>重点：付款周期、售后响应时间。</div>',
      remindId: 'remind-30',
      remindId2: 'remind-1440',
    },
    { ...labels('customer', 'finance'), ...files, participantIds: [LI, ZHANG] },
  ],
  ['whole-day', '季度盘点', { ...at(0, '00:00', '23:59'), timeType: '1' }, labels('finance')],
  ['voice', '电话回访要点', { ...at(0, '14:00', '14:20'), content: `<div>客户的原话：</div>${VOICE_NOTE}` }],
  ['midnight', '系统升级值守', { startTime: sampleTime(0, '22:00'), endTime: sampleTime(1, '02:00') }],
  ['weekly', '销售部晨会', weeklyMeeting(), { ...labels('meeting'), participantIds: [LI] }],
  ['no-start', '给新同事准备入职资料', { dealFlag: '0' }],
  [
    'entrusted',
    '整理展会客户名单',
    { ...note(2), content: '<div>把展会收到的名片按行业分类，标出有意向的客户。</div>' },
    { ...labels('customer'), ...handedTo(HANDOVER.entrusted, LI) },
  ],
  ['read-only', '华东大区季度复盘', at(1, '15:00', '17:00'), { identityId: LI, participantIds: [WANG] }],
  ['hostile', '供应商报价摘录', { ...note(-1), content: HOSTILE, dataSource: '002' }],
  [
    'assigned',
    '更新产品手册',
    { ...note(1), importDegree: '1', content: '<div>补上新型号的参数表，替换旧版截图。</div>' },
    handedTo(HANDOVER.assigned, LI, ZHANG),
  ],
  [
    'dispatched',
    '安排仓库消防检查',
    { ...note(3), privateFlag: '1', content: '<div>检查灭火器有效期和消防通道。</div>' },
    handedTo(HANDOVER.dispatched, ZHANG),
  ],
  ['interview', '面试销售经理候选人', { ...at(1, '10:00', '11:00'), importDegree: '1' }],
  ['budget', '提交明年部门预算', { ...at(3, '16:00', '17:00'), importDegree: '0' }, labels('finance')],
  ['dentist', '看牙医', { ...at(5, '18:30', '19:30'), privateFlag: '1' }, labels('private')],
  [
    'fair',
    '上海行业展会',
    { startTime: `${sampleDay(8)} 00:00:00`, endTime: sampleTime(10, '23:59'), timeType: '1' },
  ],
  ['training', '新版报销流程培训', at(12, '14:00', '16:00'), labels('meeting', 'finance')],
  [
    'invoice',
    '催开上月服务费发票',
    {
      ...note(-2),
      importDegree: '1',
      dataSource: '003',
      content: '<div>抬头和税号不变，开好后寄给财务部。</div>',
    },
    labels('finance'),
  ],
  [
    'gifts',
    '挑选客户答谢礼品',
    { ...note(-3), content: '<div>共四十份，每份不超过两百元。</div>' },
    labels('customer'),
  ],
  ['review', '项目验收评审', { ...at(-2, '13:30', '15:30'), importDegree: '1' }, labels('meeting')],
  ['lunch', '与明德中学周老师午餐', { ...at(-5, '12:00', '13:00'), dataSource: '002' }, labels('customer')],
  [
    'lease',
    '办公室租约到期前联系物业',
    { ...note(-8), importDegree: '0', content: '<div>问清续租的面积，再要两个客户停车位。</div>' },
  ],
  ['books', '归还借阅的三本书', note(-11), labels('private')],
  [
    'kick-off',
    '客户管理系统二期启动会',
    { ...at(-14, '09:30', '11:30'), dataSource: '003' },
    labels('meeting'),
  ],
  ['received', '跟进华川物流的回款', note(1), { identityId: LI, ...handedTo(HANDOVER.entrusted, WANG) }],
]

/** Sorted by creation date, newest first. */
export const memos = (): StoredMemo[] =>
  samples().map(([id, titleName, base, rest], index) => ({
    id: `memo-${id}`,
    enterpriseId: 'unit-1',
    identityId: WANG,
    createDate: sampleTime(-1 - index, '17:20'),
    base: { ...emptyBase, titleName, ...base },
    attachments: [],
    images: [],
    labelIds: [],
    participantIds: [],
    skippedDays: [],
    ...structuredClone(rest),
  }))
