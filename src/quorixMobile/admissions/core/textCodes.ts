/** An answer as our rules read it: some services send codes as numbers, and 1 is not "1". */
export const textCodes = <Answer extends object>(answer: Answer): Answer => ({
  ...answer,
  ...Object.fromEntries(
    Object.entries(answer).flatMap(([field, value]) =>
      typeof value === 'number' ? [[field, String(value)]] : [],
    ),
  ),
})
