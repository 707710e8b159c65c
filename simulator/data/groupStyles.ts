/** The home pages that a chat group can choose from. */
export const groupStyles = [
  {
    styleId: 'group-style-brief',
    styleName: '简洁公告',
    styleDesc: '群公告、成员和最近的文件，一屏看完',
    styleIcon: 'template-brief',
  },
  {
    styleId: 'group-style-board',
    styleName: '项目看板',
    styleDesc: '任务进展、里程碑与待办',
    styleIcon: 'template-board',
  },
  {
    styleId: 'group-style-lively',
    styleName: '活力社区',
    styleDesc: '相册、活动报名与成员动态',
    styleIcon: 'template-lively',
  },
]

/** The id of the home page that a group has chosen, by group id. */
export const styleOfGroup: Record<string, string | undefined> = {}
