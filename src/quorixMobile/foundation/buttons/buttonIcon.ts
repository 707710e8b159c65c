import { readJsonRecord } from '@/common/json'

export interface IconButton {
  buttonId?: string
  /** JSON text with `buttonIcon` (the name of an icon in the icon font) or `buttonImage` (a file id). */
  buttonStyleJson?: string | null
}

const glyphs: Record<string, string> = {
  '1002': 'bianji',
  '1008': 'goutong',
  '1009': 'renwu',
  '1010': 'fenjie',
  '1012': 'beiwanglu',
  '1013': 'beiwanglu',
  '1015': 'fenxiang1',
  '1016': 'fabu',
  '1017': 'shenqing',
  '1022': 'erweima',
  '30201': 'bi',
  '30202': 'pingjiazongjie',
  '30203': 'icon',
  '30204': 'baogao',
}

/**
 * Returns the icon of a button: an icon from the icon font, or a picture. If an administrator has chosen
 * both, the icon from the font is used. If the administrator has chosen neither, returns the default icon for
 * the button's action.
 */
export function buttonIcon(button?: IconButton): { glyph: string } | { imageId: string } {
  const style = readJsonRecord<{ buttonIcon?: string; buttonImage?: string }>(button?.buttonStyleJson)
  if (style?.buttonIcon) return { glyph: style.buttonIcon }
  if (style?.buttonImage) return { imageId: style.buttonImage }
  return { glyph: glyphs[button?.buttonId ?? ''] ?? 'tianjiasuifang' }
}
