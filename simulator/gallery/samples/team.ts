/*
 * Defines a project team form with pickers for people, organisations and both combined, at the top
 * level and again in the rows of a table. Some pickers look up further data about the choice and
 * write it into neighbouring fields named in queryBaseKeys. The record shows the stored shape for
 * each kind of picker, which is a list even where only one choice is allowed.
 */
import { card, field, inTwoColumns, SAVE, submitButton } from '../design'
import type { Sample } from '../samples'

/**
 * The name of a role is stored with a member as roleType and its label as roleName, so the record
 * below has to repeat these pairs.
 */
const ROLES = [
  { name: '1', label: '负责人' },
  { name: '2', label: '参与人' },
]

/**
 * The lookups form a chain: the leader supplies the phone number and the department, and the
 * department supplies its code. Inside the table, phoneKey names the phone column,
 * input_ownerPhone, and not the phone field above. The target names must match existing fields for
 * the looked-up data to have a place to go.
 */
const list = [
  inTwoColumns(
    card('grid_team', '项目组', [
      field('input_name', '项目名称', { required: true }),
      field('user_leader', '项目经理', {
        selectType: 'radio',
        isAllPath: true,
        isQueryBase: true,
        queryBaseKeys: { phoneKey: 'input_phone', organKey: 'organ_home' },
      }),
      field('input_phone', '联系电话'),
      field('organ_home', '牵头部门', {
        selectType: 'radio',
        isAllPath: true,
        isQueryBase: true,
        queryBaseKeys: { organCodeKey: 'input_code' },
      }),
      field('input_code', '部门编号'),
      field('user_members', '成员', {
        selectType: 'checkbox',
        required: true,
        isRole: true,
        userRoleList: ROLES,
        isSendMessage: true,
        sendMessageSelect: true,
        sendMessageSelectDef: true,
        isPartyUser: true,
        partyUserSelect: true,
      }),
      field('user_readers', '知会人员', { selectType: 'checkbox', showText: true }),
      field('organ_branches', '协作分支机构', { selectType: 'checkbox', organType: 'organ-type-branch' }),
      field('userorgan_copies', '抄送', { selectType: 'checkbox' }),
      field('userorgan_host', '验收方', { selectType: 'radio' }),
    ]),
  ),
  card('grid_duties', '', [
    field('table_duties', '分工', {
      defaultValue: [],
      options: [
        field('input_duty', '事项', { width: 200 }),
        field('user_owner', '责任人', {
          selectType: 'radio',
          isQueryBase: true,
          queryBaseKeys: { phoneKey: 'input_ownerPhone' },
        }),
        field('input_ownerPhone', '电话'),
        field('organ_help', '配合部门', { selectType: 'checkbox' }),
        field('userorgan_check', '验收', { selectType: 'checkbox' }),
      ],
    }),
  ]),
  submitButton('提交'),
]

/**
 * Builds the stored form of a person from a short key, so that both ids stay consistent: the key k
 * gives identity-k and user-k. Callers add roles or a full path by spreading the result.
 */
const person = (key: string, userName: string) => ({
  identityId: `identity-${key}`,
  userId: `user-${key}`,
  userName,
})

/**
 * The combined pickers use another shape than the others: id, name and type, where the entries of
 * type 2 are people with an identity id and those of type 1 are organisations. The second duty has
 * only a task and an owner, which shows a row whose other cells are empty.
 */
export default {
  name: '项目组',
  about: 'People and organisations, also in the rows of a table. The record was filled in on a phone.',
  order: 115,
  definition: { list, config: { labelWidth: 90, dataSource: [SAVE] } },
  values: {
    input_name: '华东仓储系统上线',
    user_leader: [{ ...person('liqiang', '李强'), userNames: '青禾科技有限公司/销售部/李强' }],
    input_phone: '13800000002',
    organ_home: [
      { organId: 'organ-sales', organIds: 'unit-1,organ-sales', organName: '销售部', organNames: '销售部' },
    ],
    input_code: 'BM002',
    user_members: [
      { ...person('zhangmin', '张敏'), roleType: '1', roleName: '负责人' },
      { ...person('chenjie', '陈杰'), roleType: '2', roleName: '参与人' },
    ],
    user_readers: [person('wangfang', '王芳'), person('chenjie', '陈杰')],
    organ_branches: [{ organId: 'organ-sales-east', organName: '华东大区', organNames: '销售部/华东大区' }],
    userorgan_copies: [
      { id: 'identity-wangfang', name: '王芳', photo: 'portrait-woman-1', type: '2' },
      { id: 'unit-1', name: '青禾科技有限公司', type: '1' },
    ],
    userorgan_host: [{ id: 'organ-office', name: '综合办公室', type: '1' }],
    table_duties: [
      {
        id: 'duty-1',
        input_duty: '盘点旧库存',
        user_owner: [person('chenjie', '陈杰')],
        input_ownerPhone: '13900000041',
        organ_help: [{ organId: 'organ-office', organName: '综合办公室' }],
        userorgan_check: [{ id: 'identity-liqiang', name: '李强', type: '2' }],
      },
      { id: 'duty-2', input_duty: '培训仓管员', user_owner: [person('zhangmin', '张敏')] },
    ],
  },
} satisfies Sample
