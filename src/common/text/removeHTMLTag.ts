const entities: Record<string, string> = { lt: '<', gt: '>', nbsp: ' ', amp: '&', quot: '"' }

/** The text of stored markup. Entities are decoded last, so the result must be drawn as text, never as markup. */
export function removeHTMLTag(markup: string | number | null | undefined): string {
  return String(markup ?? '')
    .replace(/<\/?[^>]*>/g, '')
    .replace(/[ |]*\n/g, '\n')
    .replace(/\n[\s|]*\r/g, '\n')
    .replace(/ /g, '')
    .replace(/&(lt|gt|nbsp|amp|quot);/gi, (entity, name: string) => entities[name.toLowerCase()] ?? entity)
}
