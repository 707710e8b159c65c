// What leaves through WeChat reaches other people, and the page's address may hold the reader's token.

/** `tokens` are the user's own and the one in the route's path, which may be an earlier one. */
type Tokens = (string | undefined)[]

function decoded(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

function holdsToken(value: unknown, tokens: Tokens) {
  const text = decoded(String(value))
  return tokens.some((token) => token && text.includes(token))
}

const isSecret = (key: string, value: unknown, tokens: Tokens) =>
  /^(token|authorization)$/i.test(key) || holdsToken(value, tokens)

export const queryWithoutToken = (query: object, tokens: Tokens) =>
  Object.fromEntries(Object.entries(query).filter(([key, value]) => !isSecret(key, value, tokens)))

function partWithoutToken(part: string, tokens: Tokens) {
  const [path = '', ...query] = part.split('?')
  // The word that our routes carry in a token's place keeps the route as it is.
  const segments = path.split('/').map((segment) => (holdsToken(segment, tokens) ? 'haveToken' : segment))
  const pairs = query
    .join('?')
    .split('&')
    .filter((pair) => pair && !isSecret(pair.split('=')[0] ?? '', pair, tokens))
  return [segments.join('/'), pairs.join('&')].filter(Boolean).join('?')
}

/** Both the page's own query and the route behind the "#" may hold it. */
export const addressWithoutToken = (address: string, tokens: Tokens) =>
  address
    .split('#')
    .map((part) => partWithoutToken(part, tokens))
    .join('#')
