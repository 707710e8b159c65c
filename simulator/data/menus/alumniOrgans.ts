// The records that describe the organisations of the alumni directory. Each record has the same id as its
// organisation.
import { sampleTime } from '../../world/clock'
import { organs } from '../../world/seeds/organs'
import { NON_STAFF } from '../../world/types'
import { ALUMNI } from '../../world/units'
import { archiveLevels } from '../alumni/archive'
import { plainButtons } from './sampleButtons'
import { form, formTitle, widget } from './sampleForm'
import { column, type MenuSeed } from './sampleMenu'

const mottoes: Record<string, string> = {
  高中部: '六十余年来，从这里走出了两万多名毕业生。',
  初中部: '初中部校友会每年秋天举办返校日。',
}

/** Returns the organisations on one level of the alumni directory. Level 0 is the top level. */
function organsAt(level: number) {
  const listed = organs().filter((one) => one.enterpriseId === ALUMNI && one.dataSource === NON_STAFF)
  const depthOf = ({ parentId }: { parentId: string }): number => {
    const parent = listed.find(({ organId }) => organId === parentId)
    return parent ? depthOf(parent) + 1 : 0
  }
  return listed.filter((organ) => depthOf(organ) === level)
}

export default archiveLevels.map(({ menuId, menuName }, level) => ({
  menu: {
    enterpriseId: ALUMNI,
    meta: { menuId, menuName, instantRoute: 'alumnus' },
    titleKey: 'input_name',
    form: form([
      formTitle(menuName),
      widget('input_name', '名称', { required: true, placeholder: `请输入${menuName}名称` }),
      widget('input_contact', '联络人', { placeholder: '请输入联络人' }),
      widget('textarea_about', '简介', { placeholder: '请输入简介' }),
    ]),
    columns: [column('input_name', '名称'), column('input_contact', '联络人')],
    buttons: plainButtons,
  },
  records: () =>
    organsAt(level).map(({ organId, organName, parentId }, index) => ({
      id: organId,
      identityId: 'identity-zhaolei',
      createDate: sampleTime(-30 - index, '09:10'),
      // Organisations on the top level have no parent record: only the alumni association itself is above
      // them.
      ...(level && { parentId }),
      values: {
        input_name: organName,
        input_contact: '赵磊',
        textarea_about: mottoes[organName] ?? `${organName}校友的通讯录、活动与留言都在这里。`,
      },
    })),
})) satisfies MenuSeed[]
