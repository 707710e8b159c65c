import { repeat, svg } from './svg'

/** Draws a page of a family's documents. Some documents have a photo. */
function paper(title: string, color: string, entries: string[], hasPhoto = false) {
  const line = (index: number) => {
    const y = 84 + index * 30
    return `<text x="34" y="${y}">${entries[index]}</text><path d="M34 ${y + 8}h${hasPhoto && index < 4 ? 210 : 330}" stroke="#d8dbe2"/>`
  }
  const photo =
    '<rect x="278" y="62" width="86" height="112" fill="#dfe7f1"/><circle cx="321" cy="104" r="20" fill="#f3cfb0"/><path d="M288 174q0-42 33-42t33 42z" fill="#35507a"/>'
  return svg(
    400,
    270,
    `<g font-family="sans-serif" font-size="14" fill="#3c4048"><rect width="400" height="270" fill="${color}"/><rect x="14" y="14" width="372" height="242" rx="6" fill="#fff"/><text x="200" y="46" text-anchor="middle" font-size="19" font-weight="bold">${title}</text>${repeat(entries.length, line)}${hasPhoto ? photo : ''}</g>`,
  )
}

export const admissionPapers = {
  'paper-birth': paper('出生医学证明', '#cfe6d8', [
    '新生儿姓名：刘某某',
    '性别：女　出生孕周：39周',
    '出生地点：江城市妇幼保健院',
    '母亲姓名：陈某　父亲姓名：刘某',
  ]),
  'paper-household': paper('常住人口登记卡', '#e6d8cf', [
    '姓名：刘某某　与户主关系：女',
    '性别：女　民族：汉族',
    '籍贯：江城市临江区',
    '公民身份号码：420102********1024',
  ]),
  'paper-permit': paper(
    '往来内地通行证',
    '#d5dcef',
    ['姓名：林某某', '出生日期：2020.03.18', '有效期限：2023-2028', '签发机关：出入境管理局'],
    true,
  ),
  'paper-passport': paper(
    'PASSPORT',
    '#c9cfe0',
    ['Surname: LIN', 'Given names: ANNA', 'Date of birth: 18 MAR 2020', 'Passport No.: E2045****'],
    true,
  ),
  'paper-marriage': paper(
    '结婚证',
    '#efd0d0',
    ['持证人：刘某', '登记日期：2016年10月8日', '结婚证字号：J4201-2016-****', '登记机关：临江区民政局'],
    true,
  ),
  'paper-certificate': paper('不动产权证书', '#efe6cb', [
    '权利人：刘某',
    '坐落：临江区晴川路18号春和花园',
    '3栋2单元501室',
    '不动产单元号：4201****0031582',
    '用途：住宅　面积：96.5平方米',
  ]),
  'paper-contract': paper('商品房买卖合同', '#e0e0e0', [
    '合同编号：JC2024-0518-036',
    '买受人：刘某',
    '房屋坐落：临江区晴川路18号',
    '签订日期：2024年5月18日',
  ]),
  'paper-residence': paper(
    '居住证',
    '#cfe0ef',
    ['姓名：黄某某', '住址：江城市望湖区', '签发机关：江城市公安局', '有效期限：2025-2026'],
    true,
  ),
}
