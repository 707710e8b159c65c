type CellValue = string | number | undefined

const escaped = (value: CellValue) =>
  String(value ?? '').replace(/[&<>"]/g, (character) => `&#${character.charCodeAt(0)};`)

const cell = (value: CellValue) =>
  `<Cell><Data ss:Type="${typeof value === 'number' ? 'Number' : 'String'}">${escaped(value)}</Data></Cell>`

/**
 * Returns the text of a file that spreadsheet programs can open. The file has a single sheet with these
 * columns and rows.
 */
export function workbookText(columns: Record<string, string>, rows: Record<string, CellValue>[]): string {
  const lines = [Object.values(columns), ...rows.map((row) => Object.keys(columns).map((key) => row[key]))]
  const table = lines.map((line) => `<Row>${line.map(cell).join('')}</Row>`).join('\n')
  return `<?xml version="1.0" encoding="UTF-8"?>
<?mso-application progid="Excel.Sheet"?>
<Workbook xmlns="urn:schemas-microsoft-com:office:spreadsheet" xmlns:ss="urn:schemas-microsoft-com:office:spreadsheet">
<Worksheet ss:Name="Sheet1"><Table>
${table}
</Table></Worksheet>
</Workbook>
`
}
