/** The loader of the built pages' classic scripts. The development server has none. */
interface ScriptLoader {
  import(...request: unknown[]): Promise<unknown>
  /** Fetches one file; called once the file is registered. */
  instantiate(url: string, ...rest: unknown[]): unknown
}
/** Its files by address. `L`, the promise of a file's imports, is dropped once the file has run. */
type LoadedFiles = Record<string, { L?: Promise<unknown> }>

// The loader has no operation for this; a journey notices when a new version keeps its files elsewhere.
function filesOf(loader: ScriptLoader) {
  const [registry] = Object.getOwnPropertySymbols(loader)
  return (registry ? Reflect.get(loader, registry) : {}) as LoadedFiles
}

function forgetFilesNotRun(loader: ScriptLoader) {
  const files = filesOf(loader)
  for (const [url, file] of Object.entries(files)) if (file.L) delete files[url]
}

/** An import fails with its first missing file. Each file that waited for one would fail again, as uncaught. */
function reportFailuresOnce(loader: ScriptLoader) {
  const instantiate = loader.instantiate.bind(loader)
  loader.instantiate = (url, ...rest) => {
    filesOf(loader)[url]?.L?.catch(() => undefined)
    return instantiate(url, ...rest)
  }
}

/** The loader remembers a failed file for ever, so that no second try could succeed without losing the page. */
export function refetchFailedCode(): void {
  const loader = (globalThis as { System?: ScriptLoader }).System
  if (!loader) return
  reportFailuresOnce(loader)
  const load = loader.import.bind(loader)
  let underWay = 0
  let hasFailed = false

  loader.import = async (...request) => {
    // A file that is forgotten while an import waits for it would run twice.
    if (hasFailed && !underWay) forgetFilesNotRun(loader)
    underWay++
    try {
      return await load(...request)
    } catch (error) {
      hasFailed = true
      throw error
    } finally {
      underWay--
    }
  }
}
