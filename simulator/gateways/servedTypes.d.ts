declare module 'virtual:served-types' {
  const types: { required: string[]; optional: string[] }[]
  export default types
}
