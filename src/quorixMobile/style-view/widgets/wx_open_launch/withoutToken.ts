// Removes tokens from addresses that are shared through WeChat. The address of a page may contain the user's
// token, and other people must not receive it.

/** The user's own token, and the token in the path of the route, which may be an older one. */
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
  // Replaces a token in the path with the text "haveToken". Our routes accept this text instead of a token,
  // so the link still opens the same page.
  const segments = path.split('/').map((segment) => (holdsToken(segment, tokens) ? 'haveToken' : segment))
  const pairs = query
    .join('?')
    .split('&')
    .filter((pair) => pair && !isSecret(pair.split('=')[0] ?? '', pair, tokens))
  return [segments.join('/'), pairs.join('&')].filter(Boolean).join('?')
}

/** Removes tokens from an address. They can be in the query of the page and in the route after the "#". */
export const addressWithoutToken = (address: string, tokens: Tokens): string =>
  address
    .split('#')
    .map((part) => partWithoutToken(part, tokens))
    .join('#')
