// Reads the TypeScript types of the product, to find out which fields the responses of services have, and
// which of these fields may be missing.
import { readdirSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import ts from 'typescript'

/** @typedef {{ required: string[], optional: string[] }} ServedType */
/** @typedef {Map<string, boolean>} Fields For each field's name, true if the field may be missing. */
/** @typedef {{ node: ts.Node, file: ts.SourceFile }} Declared */

const SOURCE = fileURLToPath(new URL('../../src/', import.meta.url))
const NAME = 'virtual:served-types'

/**
 * Matches the names of functions that load data, such as `get` in `businessRequest.get<Task[]>(…)`. The type
 * in the angle brackets is the type of the response. In `*Api.ts` files, the names are not checked: every
 * call with a type in angle brackets is included.
 */
const ASKING = /^(?!create)(get|post|ask|readStored|\w*(Client|Request|Query\w*|Stored?))$/

function sourceFiles() {
  return readdirSync(SOURCE, { recursive: true, encoding: 'utf8' })
    .filter((name) => /(?<!\.test|\.d)\.ts$/.test(name))
    .map((name) => ({ name, text: readFileSync(SOURCE + name, 'utf8') }))
    .filter(({ text }) => /^\s*(export )?(interface|type) |<\w/m.test(text))
    .map(({ name, text }) => ts.createSourceFile(name, text, ts.ScriptTarget.Latest, true))
}

/** @returns {ServedType[]} */
export function readServedTypes() {
  const files = sourceFiles()
  /** @type {Map<string, Declared[]>} */
  const declarations = new Map()
  for (const file of files)
    for (const node of file.statements)
      if (ts.isInterfaceDeclaration(node) || ts.isTypeAliasDeclaration(node))
        declarations.set(node.name.text, [...(declarations.get(node.name.text) ?? []), { node, file }])

  /** @param {string} name @param {ts.SourceFile} file */
  const declared = (name, file) => {
    const found = declarations.get(name) ?? []
    return found.find((one) => one.file === file) ?? found[0]
  }

  /** @param {ts.NodeArray<ts.TypeElement>} members */
  const fieldsOfMembers = (members) =>
    new Map(
      members.flatMap((member) =>
        ts.isPropertySignature(member) && (ts.isIdentifier(member.name) || ts.isStringLiteral(member.name))
          ? [[member.name.text, Boolean(member.questionToken)]]
          : [],
      ),
    )

  /** @param {ts.Node | undefined} node @returns {string[]} */
  const literalsIn = (node) => {
    if (!node) return []
    if (ts.isUnionTypeNode(node)) return node.types.flatMap(literalsIn)
    return ts.isLiteralTypeNode(node) && ts.isStringLiteral(node.literal) ? [node.literal.text] : []
  }

  /** @param {ts.Node | undefined} node @param {ts.SourceFile} file @returns {Fields} */
  function fieldsOf(node, file) {
    if (!node) return new Map()
    if (ts.isTypeLiteralNode(node)) return fieldsOfMembers(node.members)
    if (ts.isIntersectionTypeNode(node))
      return new Map(node.types.flatMap((part) => [...fieldsOf(part, file)]))
    if (ts.isInterfaceDeclaration(node)) {
      const inherited = node.heritageClauses?.flatMap(({ types }) => types) ?? []
      return new Map([
        ...inherited.flatMap((part) => [...fieldsOf(part, file)]),
        ...fieldsOfMembers(node.members),
      ])
    }
    if (ts.isTypeAliasDeclaration(node)) return fieldsOf(node.type, file)
    if (!ts.isTypeReferenceNode(node) && !ts.isExpressionWithTypeArguments(node)) return new Map()

    const name = (ts.isTypeReferenceNode(node) ? node.typeName : node.expression).getText(file)
    const [first, second] = node.typeArguments ?? []
    const fields = fieldsOf(first, file)
    if (name === 'Partial') return new Map([...fields.keys()].map((key) => [key, true]))
    if (name === 'Required') return new Map([...fields.keys()].map((key) => [key, false]))
    if (name === 'Pick') return new Map([...fields].filter(([key]) => literalsIn(second).includes(key)))
    if (name === 'Omit') return new Map([...fields].filter(([key]) => !literalsIn(second).includes(key)))
    const found = declared(name, file)
    return found ? fieldsOf(found.node, found.file) : new Map()
  }

  /** @type {Set<ts.Node>} */
  const known = new Set()
  /** @type {Map<string, ServedType>} */
  const served = new Map()

  /**
   * Adds a type to the result, and all types that its fields use.
   * @param {ts.Node} node
   * @param {ts.SourceFile} file
   */
  function take(node, file) {
    if (known.has(node)) return
    known.add(node)
    const fields = [...fieldsOf(node, file)]
    const type = {
      required: fields.filter(([, isOptional]) => !isOptional).map(([name]) => name),
      optional: fields.filter(([, isOptional]) => isOptional).map(([name]) => name),
    }
    if (type.optional.length) served.set(JSON.stringify(type), type)
    if (ts.isTypeReferenceNode(node)) {
      const found = declared(node.typeName.getText(file), file)
      if (found) take(found.node, found.file)
    }
    ts.forEachChild(node, (child) => take(child, file))
  }

  /** @param {ts.Node} node @param {ts.SourceFile} file */
  function findRequests(node, file) {
    if (ts.isCallExpression(node) && node.typeArguments) {
      const called = ts.isPropertyAccessExpression(node.expression) ? node.expression.name : node.expression
      if (file.fileName.endsWith('Api.ts') || ASKING.test(called.getText(file)))
        for (const type of node.typeArguments) take(type, file)
    }
    ts.forEachChild(node, (child) => findRequests(child, file))
  }
  for (const file of files) findRequests(file, file)
  return [...served.values()]
}

/**
 * A Vite plugin that provides the types of all responses as a module. The types are read only once, by the
 * process that runs Vite, because parsing the sources for every test file would take too long.
 */
export const servedTypes = () => ({
  name: 'served-types',
  apply: /** @type {const} */ ('serve'),
  /** @param {string} id */
  resolveId: (id) => (id === NAME ? `\0${NAME}` : undefined),
  /** @param {string} id */
  load: (id) => (id === `\0${NAME}` ? `export default ${JSON.stringify(readServedTypes())}` : undefined),
})
