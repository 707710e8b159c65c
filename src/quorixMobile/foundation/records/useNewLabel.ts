interface Label {
  labelId: string
  labelName: string
}

interface LabelSource {
  known: () => Label[]
  list: () => Promise<{ data?: Label[] | null }>
  /** Creates the label on the server, which returns its id. */
  create: (labelName: string) => Promise<{ data: string }>
}

/**
 * Returns a function that adds a label for the user. If the server does not respond, it may have created the
 * label nevertheless. So the next attempt with the same name first checks whether the label exists. Otherwise
 * there would be two.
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
