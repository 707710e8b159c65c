// Returns what users can apply for: the categories, the definitions and their forms. Also returns the buttons
// of an approval step, and the signature that a user has stored.
import {
  BUTTON_NAMES,
  CATEGORY_NAMES,
  stepResources,
  storedSignatures,
  type DefinitionSeed,
} from '../../data/approvals/definitions'
import { approvalForms, preparedValues, type ApprovalFormId } from '../../data/approvals/forms'
import { definitionOf, definitionsOf } from '../approvals/applicationStore'
import { menuOf } from '../records/recordStore'
import { defineService, ok, errorResponse } from '../service'

const RESOURCE = '/approval/auth/resource'

const definitionResponse = ({ steps, ...definition }: DefinitionSeed) => definition

export default defineService('units', (app, db) => {
  app.post('/approval/auth/home/findIndexApprovalDefinitionOfCatetory', async (c) => {
    const { applicationId } = await c.req.json<{ applicationId?: string }>()
    const offered = definitionsOf(db).filter((one) => !applicationId || one.applicationId === applicationId)
    const categories = Object.entries(CATEGORY_NAMES).map(([categoryId, categoryName]) => ({
      categoryId,
      categoryName,
      definitionList: offered.filter((one) => one.categoryId === categoryId).map(definitionResponse),
    }))
    return ok(categories.filter(({ definitionList }) => definitionList.length))
  })

  app.get(`${RESOURCE}/getDefinition/:id`, (c) => ok(definitionResponse(definitionOf(db, c.req.param('id')))))

  app.get(`${RESOURCE}/getFormJsonData/:id`, (c) => {
    const id = c.req.param('id')
    // A report uses the form of its menu. The id of this form contains the id of the menu:
    // "form-menu-comment" is the form of "menu-comment".
    const form: object | undefined = id.startsWith('form-menu-')
      ? menuOf(db, id.slice('form-'.length)).form
      : db(approvalForms)[id as ApprovalFormId]
    return form ? ok({ formStructureStr: JSON.stringify(form) }) : errorResponse(404, '表单不存在')
  })

  app.get(`${RESOURCE}/getShareJsonData/:id`, (c) => {
    const values = preparedValues[c.req.param('id')]
    return values ? ok(JSON.stringify(values)) : errorResponse(404, '共享数据不存在')
  })

  app.get(`${RESOURCE}/getButtonByResourceId/:id`, (c) => {
    const resource = stepResources[c.req.param('id')]
    if (!resource) return errorResponse(404, '审批环节不存在')
    return ok({
      resourceButtonList: resource.buttonIds.map((id) => ({ id, buttonName: BUTTON_NAMES[id] })),
      resourceArgs: resource.settings ? JSON.stringify(resource.settings) : '',
    })
  })

  app.get('/approval/auth/signature/getSignatureInfo', (c) => {
    const signData = storedSignatures[c.var.user.identityId]
    return ok(signData ? { signData } : null)
  })
})
