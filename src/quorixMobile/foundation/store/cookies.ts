// Only for the three settings in the store whose cookies have fixed names. To store anything else, use `phoneStorage`.

export function readCookie(name: string): string | undefined {
  const entry = document.cookie.split('; ').find((cookie) => cookie.startsWith(`${name}=`))
  return entry?.slice(name.length + 1)
}

/** Stores a cookie. The value must be a simple word or number, because `readCookie` does not decode it. */
export function writeCookie(name: string, value: string): void {
  document.cookie = `${name}=${encodeURIComponent(value)}; path=/`
}
