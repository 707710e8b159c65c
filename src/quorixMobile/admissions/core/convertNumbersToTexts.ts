/**
 * Returns a copy of a response in which every number is a text. Some services send codes as numbers, but our
 * code compares them with texts such as "1".
 */
export const convertNumbersToTexts = <Answer extends object>(answer: Answer): Answer => ({
  ...answer,
  ...Object.fromEntries(
    Object.entries(answer).flatMap(([field, value]) =>
      typeof value === 'number' ? [[field, String(value)]] : [],
    ),
  ),
})
