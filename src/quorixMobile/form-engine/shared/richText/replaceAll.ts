// Adds the function `replaceAll` to old web views. Quill needs it, but it only exists since Chrome 85 and iOS
// 13.4.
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
