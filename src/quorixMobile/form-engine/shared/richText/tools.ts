import color from 'lucide-static/icons/baseline.svg?raw'
import bold from 'lucide-static/icons/bold.svg?raw'
import code from 'lucide-static/icons/code.svg?raw'
import heading1 from 'lucide-static/icons/heading-1.svg?raw'
import heading2 from 'lucide-static/icons/heading-2.svg?raw'
import background from 'lucide-static/icons/highlighter.svg?raw'
import italic from 'lucide-static/icons/italic.svg?raw'
import link from 'lucide-static/icons/link.svg?raw'
import numbered from 'lucide-static/icons/list-ordered.svg?raw'
import bulleted from 'lucide-static/icons/list.svg?raw'
import quote from 'lucide-static/icons/quote.svg?raw'
import centre from 'lucide-static/icons/text-align-center.svg?raw'
import right from 'lucide-static/icons/text-align-end.svg?raw'
import justify from 'lucide-static/icons/text-align-justify.svg?raw'
import underline from 'lucide-static/icons/underline.svg?raw'
import { findWebAddress } from '@/common/http/address'

export interface Tool {
  name: string
  svg: string
  format: string
  /**
   * The value of the format. A tap on the button applies the format to the selected text, or removes it. If
   * `value` is omitted, the button first asks the user for a value: the address of a link, or a colour.
   */
  value?: true | number | string
}

export const TOOLS: Tool[] = [
  { name: '加粗', svg: bold, format: 'bold', value: true },
  { name: '斜体', svg: italic, format: 'italic', value: true },
  { name: '下划线', svg: underline, format: 'underline', value: true },
  { name: '一级标题', svg: heading1, format: 'header', value: 1 },
  { name: '二级标题', svg: heading2, format: 'header', value: 2 },
  { name: '引用', svg: quote, format: 'blockquote', value: true },
  { name: '代码', svg: code, format: 'code', value: true },
  { name: '链接', svg: link, format: 'link' },
  { name: '编号列表', svg: numbered, format: 'list', value: 'ordered' },
  { name: '项目列表', svg: bulleted, format: 'list', value: 'bullet' },
  { name: '两端对齐', svg: justify, format: 'align', value: 'justify' },
  { name: '居中', svg: centre, format: 'align', value: 'center' },
  { name: '右对齐', svg: right, format: 'align', value: 'right' },
  { name: '文字颜色', svg: color, format: 'color' },
  { name: '背景颜色', svg: background, format: 'background' },
]

/** The colours for text and background. They are stored in the text, so they are the same in every theme. */
export const PALETTE = Object.entries({
  黑色: '#000000',
  灰色: '#888888',
  红色: '#e60000',
  橙色: '#ff9900',
  绿色: '#008a00',
  蓝色: '#0066cc',
  紫色: '#9933ff',
  白色: '#ffffff',
  浅灰: '#dddddd',
  浅红: '#facccc',
  浅橙: '#ffebcc',
  黄色: '#ffff00',
  浅绿: '#cce8cc',
  浅蓝: '#cce0f5',
  浅紫: '#ebd6ff',
})

/**
 * Adds "https://" if the user has not typed it. Without it, the browser would look for the page inside our
 * own app.
 */
export function linkAddress(typed: string): string {
  const address = findWebAddress(typed)
  return !address || /^(https?|mailto|tel):/i.test(address) ? address : `https://${address}`
}
