interface Label {
  labelId: string
  labelName: string
}

interface LabelSource {
  loadedLabels: () => Label[]
  list: () => Promise<{ data?: Label[] | null }>
  /** Sends the new label to the server. The response contains the id of the label. */
  create: (labelName: string) => Promise<{ data: string }>
}

/**
 * Returns a function that creates a label, but does not create it twice. If a response is lost, the server
 * may still have created the label. So if the user tries again with the same name, the function first checks
 * whether the label exists.
 */
export function useAddLabelOnce({
  loadedLabels,
  list,
  create,
}: LabelSource): (labelName: string) => Promise<Label> {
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
      unconfirmed = { labelName, knownIds: loadedLabels().map((label) => label.labelId) }
      labelId = (await create(labelName)).data
    }
    unconfirmed = undefined
    return { labelId, labelName }
  }
}
