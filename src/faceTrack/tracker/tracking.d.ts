// Imported only for the global that they set; `violaJones.ts` describes it.
declare module 'tracking'
declare module 'tracking/build/data/*'
