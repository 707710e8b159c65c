// 23 results that people have reported for three projects, and the menus that contain them.
import { sampleTime } from '../../world/clock'
import { plainButtons } from './sampleButtons'
import { form, widget } from './sampleForm'
import { column, inTurn, systemColumn, type MenuSeed, type SampleRecord } from './sampleMenu'

/** The categories of results, each with its menus. */
export const resultCategories = [
  {
    categoryId: 'result-delivery',
    categoryName: '交付成果',
    menuIds: ['menu-result-delivery', 'menu-result-issue'],
  },
  { categoryId: 'result-sales', categoryName: '销售成果', menuIds: ['menu-result-sales'] },
  { categoryId: 'result-other', categoryName: '其他', menuIds: [] },
]

export const resultMenuIds = resultCategories.flatMap(({ menuIds }) => menuIds)

const authors = ['wangfang', 'chenjie', 'wangfang', 'liqiang', 'zhangmin']

/**
 * Creates a menu with its results. The newest result is `first` × 12 hours old. Each further result is 36
 * hours older than the one before.
 */
function resultMenu(key: string, menuName: string, first: number, contents: string[]): MenuSeed {
  const record = (content: string, index: number): SampleRecord => {
    const place = first + index * 3
    return {
      id: `result-${key}-${contents.length - index}`,
      parentId: `project-${1 + (index % 3)}`,
      identityId: `identity-${inTurn(authors, index)}`,
      createDate: sampleTime(-Math.floor(place / 2), place % 2 ? '10:20' : '16:45'),
      values: { textarea_content: content, input_hours: index % 4 === 3 ? '' : `${1 + (index % 5)} 小时` },
    }
  }
  return {
    menu: {
      meta: { menuId: `menu-result-${key}`, menuName, instantRoute: 'feedback' },
      titleKey: 'textarea_content',
      form: form([
        widget('textarea_content', '成果内容', { required: true, placeholder: '请输入成果内容' }),
        widget('businessinput_project', '报告对象', { dialogId: 'dialog-project' }),
        widget('input_hours', '投入时间', { placeholder: '请输入投入时间' }),
      ]),
      columns: [column('input_hours', '投入时间'), systemColumn('identity_id', '汇报人')],
      buttons: plainButtons,
      feedback: { '1': ['menu-comment'] },
    },
    records: () => contents.map(record),
  }
}

export default [
  resultMenu('delivery', '交付报告', 0, [
    '完成门禁与考勤设备联调，120 名员工的人脸信息已录入。',
    '校园一卡通数据导入完成，抽查 200 条无误。',
    '调度看板上线试运行，首日处理运单 1,360 单。',
    '客户历史合同全部归档，可按项目检索。',
    '图书馆终端安装完毕，培训了 6 位管理员。',
    '三个网点的路由配置已切换，夜间无中断。',
    '移动审批流程上线，平均耗时由两天降到四小时。',
    '完成机房巡检，更换两块老化的电池模块。',
    '与财务系统的接口通过验收。',
    '编写运维手册初稿，共 42 页。',
  ]),
  resultMenu('issue', '问题解决', 1, [
    '排查出签收页面卡顿的原因，已在旧手机上验证。',
    '修复报表导出时日期错位的问题。',
    '考勤机离线后补传记录的功能恢复正常。',
    '处理了家长端收不到通知的反馈，共 17 例。',
    '车辆定位偏移问题由更换天线解决。',
  ]),
  resultMenu('sales', '商务进展', 2, [
    '二期报价获得认可，双方约定下周签署意向书。',
    '学校确认追加两栋宿舍楼的门禁。',
    '物流集团同意将试点扩大到五个网点。',
    '收到一期第二笔款项。',
    '陪同客户参观样板工程，带回三条改进建议。',
    '<b>续签</b>年度维保合同，金额较去年增长 12%。',
    '完成竞品对比，为答疑会准备了 20 个问题。',
    '与设计院建立合作，共同参与明年的招标。',
  ]),
] satisfies MenuSeed[]
