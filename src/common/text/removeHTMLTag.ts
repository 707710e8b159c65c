const entities: Record<string, string> = { lt: '<', gt: '>', nbsp: ' ', amp: '&', quot: '"' }

/**
 * The text of stored markup; a "<" that begins no tag belongs to the text. Entities are decoded last, so the result
 * must be drawn as text, never as markup. Anyone may have written it, at any length: behind the last ">" no tag is
 * looked for.
 */
export function removeHTMLTag(markup: string | number | null | undefined): string {
  const text = String(markup ?? '')
  const tagsEnd = text.lastIndexOf('>') + 1
  return (text.slice(0, tagsEnd).replace(/<[a-z/!][^>]*>/gi, '') + text.slice(tagsEnd))
    .replace(/&(lt|gt|nbsp|amp|quot);/gi, (entity, name: string) => entities[name.toLowerCase()] ?? entity)
    .trim()
}
