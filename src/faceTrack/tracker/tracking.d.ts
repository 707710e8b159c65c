// These packages export nothing. They are imported because they set a global variable, whose type is in
// `violaJones.ts`.
declare module 'tracking'
declare module 'tracking/build/data/*'
