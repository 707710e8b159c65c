const entities: Record<string, string> = { lt: '<', gt: '>', nbsp: ' ', amp: '&', quot: '"' }

/**
 * The text of stored markup. Entities are decoded last, so the result must be drawn as text, never as markup.
 * Anyone may have written it, at any length: each pattern takes a run as a whole, and never tries it a second time.
 */
export function removeHTMLTag(markup: string | number | null | undefined): string {
  const text = String(markup ?? '')
  const tagsEnd = text.lastIndexOf('>') + 1
  return (text.slice(0, tagsEnd).replace(/<[^>]*>/g, '') + text.slice(tagsEnd))
    .replace(/[ |]+(\n?)/g, (run, lineBreak: string) => lineBreak || run)
    .replace(/\n[\s|]*/g, (run) => (run.includes('\r') ? `\n${run.slice(run.lastIndexOf('\r') + 1)}` : run))
    .replace(/ /g, '')
    .replace(/&(lt|gt|nbsp|amp|quot);/gi, (entity, name: string) => entities[name.toLowerCase()] ?? entity)
}
