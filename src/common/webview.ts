// What every module needs before all else: the first import of its entry file.

// Old web views lack built-ins that our libraries use: Pinia asks for Object.hasOwn, which web views have only from Chrome 93 and iOS 15.4 on.
if (!Reflect.has(Object, 'hasOwn')) {
  Object.defineProperty(Object, 'hasOwn', {
    value: (object: object, key: PropertyKey) => Object.prototype.hasOwnProperty.call(object, key),
  })
}

// Without them, taps and keys do what the browser makes of them.
setTimeout(() => import('./ui/watchUser').catch(() => {}))
