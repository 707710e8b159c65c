// The rows of the summary that a parent reads before and after sending the sign-up.
import type { PlanFamily } from './plans'
import type { FieldName } from './signUp'

interface SummaryRow {
  label: string
  field: FieldName
  icon?: string
  isStrong?: boolean
}

export const summaryRows: Record<PlanFamily, SummaryRow[]> = {
  firstYear: [
    { label: '学生姓名：', field: 'studentName', icon: 'user-o' },
    { label: '报名学校：', field: 'enrollSchoolName', icon: 'hotel-o' },
    { label: '学生证件号：', field: 'idCard', icon: 'idcard' },
    { label: '联系电话：', field: 'contactNumber', icon: 'phone-o' },
  ],
  transfer: [
    { label: '学生姓名：', field: 'studentName' },
    { label: '是否江城学籍：', field: 'jiangchengEduStatusName' },
    { label: '报名学校：', field: 'enrollSchoolName', isStrong: true },
    { label: '报名年级：', field: 'enrollSchoolGradeName', isStrong: true },
    { label: '原学校名称：', field: 'oldSchoolName' },
    { label: '原学校年级：', field: 'oldSchoolGradeName' },
    { label: '学生证件号：', field: 'idCard' },
    { label: '联系电话：', field: 'contactNumber' },
  ],
}
