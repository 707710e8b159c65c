// The texts that would be different in another city: its districts, and its rules for the documents about a
// home.

export const DISTRICTS_OF_CITY = [
  '江城市户籍指以下区、县及功能区的户籍：',
  '1.临江区',
  '2.望湖区',
  '3.东陵区',
  '4.西渡区',
  '5.北津区',
  '6.南屏区',
  '7.石桥区',
  '8.云岭区',
  '9.柳泉区',
  '10.白沙县',
  '11.青溪县',
  '12.江城高新技术产业开发区',
  '13.江城滨湖生态新区',
]

export const HOUSE_PAPERS =
  '1.提供房屋产权证内页；暂无产权证的，提供购房合同中载明房屋坐落地址及合同编号的页面；产权证已抵押在银行的，提供产权证内页复印件，请勿提供购房合同页，否则审核将不予通过'

export const OWNER_RULES = [
  '1.国有产权、地产、军产及其他产权的房屋，所有权人必须为学生本人或其监护人；',
  '2.房屋为监护人共有的，只填写其中一位监护人，填写多位所有权人的，审核将不予通过；',
  '3.尚未交付使用的房屋不得用于本批次报名，一经查实，报名无效。',
]

interface RulePoint {
  text: string
  /** The sample picture that shows which part of the document is meant. */
  picture?: 'olderCertificate' | 'newerCertificate' | 'contract' | 'address'
}

export type RuleGroup = '1' | '2' | '3' | '4'

export const housingRules: Record<RuleGroup, { title: string; points: RulePoint[] }> = {
  1: {
    title: '国有产权证权证号/合同号项填写规则：',
    points: [
      {
        text: '1.旧版房屋产权证，如“（江房临）第200803127号”，只填写号码“200803127”，即下图红框内的部分；',
        picture: 'olderCertificate',
      },
      {
        text: '2.新版不动产权证书，如“江（2019）临江不动产权第0031582号”，填写年份及其后的编号“20190031582”，即下图红框内的部分；',
        picture: 'newerCertificate',
      },
      { text: '3.军产、地产及其他没有权证号的房屋，系统自动填写“0000”；有权证号的，必须如实填写；' },
      {
        text: '4.购房合同，按合同上印制的合同编号填写，如“JC2024-0518-036”，即下图红框内的部分。',
        picture: 'contract',
      },
    ],
  },
  2: {
    title: '房屋产权证照片填写规则：',
    points: [
      { text: '1.上传房屋产权证内页；暂无产权证的，上传购房合同中载明房屋坐落地址及合同编号的页面；' },
      { text: '2.产权证已抵押在银行的，上传产权证内页复印件，请勿上传购房合同页，否则审核将不予通过。' },
    ],
  },
  3: { title: '房屋所有权人项填写规则：', points: OWNER_RULES.map((text) => ({ text })) },
  4: {
    title: '房屋坐落地址项填写规则：',
    points: [
      {
        text: '按房屋产权证（或购房合同）上的地址如实填写，从所在区开始，不填省、市，如“临江区晴川路18号春和花园3栋2单元501室”。',
        picture: 'address',
      },
    ],
  },
}
