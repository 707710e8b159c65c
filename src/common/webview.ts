// Built-ins that our libraries use and old web views lack. The first import of every module's entry file.

// Pinia asks for Object.hasOwn, which web views have only from Chrome 93 and iOS 15.4 on.
if (!Reflect.has(Object, 'hasOwn')) {
  Object.defineProperty(Object, 'hasOwn', {
    value: (object: object, key: PropertyKey) => Object.prototype.hasOwnProperty.call(object, key),
  })
}
