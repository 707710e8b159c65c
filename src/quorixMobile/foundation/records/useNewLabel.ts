interface Label {
  labelId: string
  labelName: string
}

interface LabelSource {
  known: () => Label[]
  list: () => Promise<{ data?: Label[] | null }>
  /** Answers the new label's id. */
  create: (labelName: string) => Promise<{ data: string }>
}

/**
 * Adds a label to those of a user, and gives its id. A try without an answer may have been carried out, and would make a
 * second label: the next one with the same name looks first.
 */
export function useNewLabel({ known, list, create }: LabelSource) {
  let unconfirmed: { labelName: string; knownIds: string[] } | undefined

  async function findUnconfirmed(labelName: string) {
    if (unconfirmed?.labelName !== labelName) return undefined
    const { knownIds } = unconfirmed
    const { data } = await list()
    return data?.find((label) => label.labelName === labelName && !knownIds.includes(label.labelId))?.labelId
  }

  return async function add(labelName: string): Promise<Label> {
    let labelId = await findUnconfirmed(labelName)
    if (labelId === undefined) {
      unconfirmed = { labelName, knownIds: known().map((label) => label.labelId) }
      labelId = (await create(labelName)).data
    }
    unconfirmed = undefined
    return { labelId, labelName }
  }
}
