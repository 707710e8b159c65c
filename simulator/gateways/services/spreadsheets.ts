// Exports the rows of a form's table as a spreadsheet, and imports rows from a spreadsheet.
// To test errors, import a file with a special name. If the name begins with "refused", the whole file is
// rejected. If it begins with "partly", 25 rows are rejected. Any other file is accepted.
import {
  importedPurchases,
  purchaseColumns,
  refusedPurchases,
  spreadsheetTemplates,
  storedPurchases,
} from '../../data/purchases'
import { formParts } from '../requestBody'
import { defineService, ok, Refused } from '../service'
import { workbookText } from '../workbook'

const BUSINESS = '/erp/:route/auth/business'
const REFUSED_ROWS = '/erp/business/unauth/refusedRows.xls'

const workbook = (rows: Parameters<typeof workbookText>[1], fileName?: string) =>
  new Response(workbookText(purchaseColumns, rows), {
    headers: {
      'Content-Type': 'application/vnd.ms-excel',
      ...(fileName && { 'Content-Disposition': `attachment;filename=${encodeURIComponent(fileName)}` }),
    },
  })

function templateNamed(id: string) {
  const template = spreadsheetTemplates.find((one) => one.id === id)
  if (!template) throw new Refused(400, '模板不存在')
  return template
}

const refusal = (origin: string) => ({
  status: '10002',
  titleList: Object.entries(purchaseColumns).map(([titleKey, titleName]) => ({ titleKey, titleName })),
  errorList: refusedPurchases.map((row) =>
    Object.fromEntries(Object.entries(row).map(([key, orignalValue]) => [key, { orignalValue }])),
  ),
  excelData: origin + REFUSED_ROWS,
  excelName: encodeURIComponent('导入失败的数据.xls'),
})

export default defineService('business', (app) => {
  app.get('/basic/auth/menu/excel/getExcelTemplateByMenuId/:menuId/:templateType', (c) =>
    ok(spreadsheetTemplates.filter(({ templateType }) => templateType === c.req.param('templateType'))),
  )

  app.get(`${BUSINESS}/downloadExcelTemplate/:menuId/:templateId`, (c) =>
    workbook([], `${templateNamed(c.req.param('templateId')).templateName}.xls`),
  )

  // Without a template, the response contains no file name.
  app.post(`${BUSINESS}/exportBusinssExcel`, async (c) => {
    const { templateId } = await c.req.json<{ templateId: string }>()
    return workbook(storedPurchases, templateId && `${templateNamed(templateId).templateName}.xls`)
  })

  app.get(REFUSED_ROWS, () => workbook(refusedPurchases))

  app.post(`${BUSINESS}/importBusinssExcelTemporary/:menuId/:templateId`, async (c) => {
    templateNamed(c.req.param('templateId'))
    const { file } = Object.fromEntries(await formParts(c.req.raw))
    if (typeof file !== 'object') throw new Refused(400, '请选择要上传的文件')
    if (/^refused/i.test(file.fileName)) return ok({ status: '10001', message: '文件与所选模板不一致' })
    if (/^partly/i.test(file.fileName)) return ok(refusal(new URL(c.req.url).origin))
    return ok({ status: 200, data: importedPurchases.map((businessDataMap) => ({ businessDataMap })) })
  })
})
