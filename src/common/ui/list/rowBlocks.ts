export interface Block<Row> {
  key: string | number
  rows: Row[]
}

const BLOCK_SIZE = 10

export const inGroupsOf = <Item>(size: number, items: Item[]) =>
  Array.from({ length: Math.ceil(items.length / size) }, (_, index) =>
    items.slice(index * size, (index + 1) * size),
  )

export const blocksOfTen = <Row>(rows: Row[]): Block<Row>[] =>
  inGroupsOf(BLOCK_SIZE, rows).map((group, key) => ({ key, rows: group }))

/** Rows that came into the middle of a block leave it in two pieces. */
export function namedBlocks<Row>(rows: Row[], nameOf: (row: Row) => string): Block<Row>[] {
  const blocks: Block<Row>[] = []
  const pieces = new Map<string, number>()
  let current: string | undefined
  for (const row of rows) {
    const name = nameOf(row)
    if (name !== current) {
      const piece = pieces.get(name) ?? 0
      pieces.set(name, piece + 1)
      blocks.push({ key: `${name}:${piece}`, rows: [] })
      current = name
    }
    blocks[blocks.length - 1]?.rows.push(row)
  }
  return blocks
}
