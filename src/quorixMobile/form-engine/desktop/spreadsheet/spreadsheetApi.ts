import { address } from '@/common/http/address'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'
import { downloadRequest } from '@/quorixMobile/foundation/http/download'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'

/**
 * The rows of an imported file that the server has rejected. `titleList` contains the columns of the file,
 * and `errorList` the values of the rejected rows by column.
 */
export interface RefusedRows {
  titleList?: { titleKey: string; titleName: string }[] | null
  errorList?: Record<string, { orignalValue?: unknown } | null | undefined>[] | null
  /** The address of a workbook with the rejected rows. `excelName` is its file name, URI-encoded. */
  excelData?: string
  excelName?: string
}

export interface ImportedRecord {
  businessDataMap?: FieldValues
}

/**
 * The result of an import. The import has succeeded only if `status` is the number 200, and not the text
 * "200".
 */
export interface ExcelImportResult extends RefusedRows {
  status: unknown
  message?: string
  data?: ImportedRecord[] | null
}

const FILE_NAME = '数据导出'

const decoded = (name: string) => {
  try {
    return decodeURIComponent(name)
  } catch {
    return name
  }
}

export const downloadTemplate = (instantRoute: string, menuId: string, templateId: string) =>
  downloadRequest(
    { url: address`/erp/${instantRoute}/auth/business/downloadExcelTemplate/${menuId}/${templateId}` },
    FILE_NAME,
  )

export const exportRecords = (instantRoute: string, query: object, templateId: string) =>
  downloadRequest(
    {
      url: address`/erp/${instantRoute}/auth/business/exportBusinssExcel`,
      method: 'POST',
      data: { ...query, templateId },
    },
    FILE_NAME,
  )

export const downloadRefusedRowsFromServer = ({ excelData = '', excelName }: RefusedRows) =>
  downloadRequest({ url: excelData }, excelName ? decoded(excelName) : FILE_NAME)

/** Sends a spreadsheet to the server, which returns its rows as records but does not save them. */
export function readSpreadsheetOnServer(
  instantRoute: string,
  menuId: string,
  templateId: string,
  file: File,
): Promise<ResponseEnvelope<ExcelImportResult | null>> {
  const form = new FormData()
  form.append('file', file)
  const url = address`/erp/${instantRoute}/auth/business/importBusinssExcelTemporary/${menuId}/${templateId}`
  return businessRequest.load<ExcelImportResult | null>(url, form, { timeout: 0 })
}
