import { address } from '@/common/http/address'
import { formRequest } from './formRequest'

export interface ExcelTemplate {
  id: string
  templateName: string
  templateDesc?: string
}

/** `templateType` is "1" for an import and "2" for an export. */
export const getExcelTemplateByMenuId = (menuId: string, templateType: '1' | '2') =>
  formRequest<ExcelTemplate[] | null>({
    url: address`/basic/auth/menu/excel/getExcelTemplateByMenuId/${menuId}/${templateType}`,
  })
