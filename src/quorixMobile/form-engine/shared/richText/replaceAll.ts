// The editor core calls this built-in, which web views have only from Chrome 85 and iOS 13.4 on.
if (!Reflect.has(String.prototype, 'replaceAll')) {
  Object.defineProperty(String.prototype, 'replaceAll', {
    configurable: true,
    writable: true,
    value(this: string, search: string | RegExp, replacement: string) {
      const everywhere =
        typeof search === 'string' ? new RegExp(search.replace(/[$()*+.?[\\\]^{|}]/g, '\\$&'), 'g') : search
      return this.replace(everywhere, replacement)
    },
  })
}
