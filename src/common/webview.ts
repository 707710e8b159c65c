// Must be the first import in the entry file of every module, because it prepares the web view for all other
// code.

// Old web views lack functions that our libraries use. Pinia needs `Object.hasOwn`, which exists only since
// Chrome 93 and iOS 15.4.
if (!Reflect.has(Object, 'hasOwn')) {
  Object.defineProperty(Object, 'hasOwn', {
    value: (object: object, key: PropertyKey) => Object.prototype.hasOwnProperty.call(object, key),
  })
}

// Loads the code that watches taps and keys in every module. If loading fails, the module still works, but
// with the browser's usual behaviour.
setTimeout(() => import('./ui/watchUser').catch(() => {}))
