/**
 * Creates a PDF with one page. The text may only have Latin letters, because the built-in font has no others.
 */
function pdf(...lines: string[]) {
  const text = `BT /F1 16 Tf 72 760 Td 28 TL ${lines.map((line) => `(${line}) Tj T*`).join(' ')} ET`
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ]
  let body = '%PDF-1.4\n'
  let places = '0000000000 65535 f \n'
  for (const [index, object] of objects.entries()) {
    places += `${String(body.length).padStart(10, '0')} 00000 n \n`
    body += `${index + 1} 0 obj\n${object}\nendobj\n`
  }
  const size = objects.length + 1
  return `${body}xref\n0 ${size}\n${places}trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${body.length}\n%%EOF\n`
}

export const documents = {
  'document-contract': {
    fileName: '采购合同.pdf',
    fileType: 'application/pdf',
    content: pdf('Purchase contract HT-0418', '40 office chairs at CNY 680', 'Delivery within 30 days'),
  },
  'document-minutes': {
    fileName: '周例会纪要.txt',
    fileType: 'text/plain; charset=utf-8',
    content: '周例会纪要\n\n一、本周完成客户回访 18 家。\n二、下周三前提交项目验收材料。\n',
  },
}
