import { address } from '@/common/http/address'
import { formRequest } from './formRequest'

export interface ExcelTemplate {
  id: string
  templateName: string
  templateDesc?: string
}

/** `templateType`: "1" for importing, "2" for exporting. */
export const getExcelTemplateByMenuId = (menuId: string, templateType: '1' | '2') =>
  formRequest<ExcelTemplate[] | null>({
    url: address`/basic/auth/menu/excel/getExcelTemplateByMenuId/${menuId}/${templateType}`,
  })
