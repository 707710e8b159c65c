/** SystemJS, which loads the scripts of the built pages. It does not exist on the development server. */
interface ScriptLoader {
  import(...request: unknown[]): Promise<unknown>
  /** Loads one file. When this is called, the file already has its entry in `LoadedFiles`. */
  instantiate(url: string, ...rest: unknown[]): unknown
}
/**
 * The loader's files by URL. `L` is the promise of a file's imports. The loader deletes `L` after the file
 * has run, so a file that still has `L` is loading or has failed.
 */
type LoadedFiles = Record<string, { L?: Promise<unknown> }>

// Returns the loader's internal list of files. We remove failed files from this list, because the loader has
// no function for that. If a new version of the loader keeps the list elsewhere, an end-to-end test fails.
function filesOf(loader: ScriptLoader) {
  const [registry] = Object.getOwnPropertySymbols(loader)
  return (registry ? Reflect.get(loader, registry) : {}) as LoadedFiles
}

function forgetFilesNotRun(loader: ScriptLoader) {
  const files = filesOf(loader)
  for (const [url, file] of Object.entries(files)) if (file.L) delete files[url]
}

/**
 * Makes sure that a missing file is reported only once. If a file cannot be loaded, all files that import it
 * fail, too. Without this `catch`, each of them would report the same failure again, as an uncaught error.
 */
function reportFailuresOnce(loader: ScriptLoader) {
  const instantiate = loader.instantiate.bind(loader)
  loader.instantiate = (url, ...rest) => {
    filesOf(loader)[url]?.L?.catch(() => undefined)
    return instantiate(url, ...rest)
  }
}

/**
 * Makes it possible to retry after code could not be loaded. The loader remembers a failed file permanently,
 * so without this function only reloading the whole page would help.
 */
export function enableRetryOfFailedCode(): void {
  const loader = (globalThis as { System?: ScriptLoader }).System
  if (!loader) return
  reportFailuresOnce(loader)
  const load = loader.import.bind(loader)
  let underWay = 0
  let hasFailed = false

  loader.import = async (...request) => {
    // Makes the loader forget failed files, so that it loads them again. Only does this while no import is
    // running. Otherwise the loader would also forget files that are still loading, and could run them twice.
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
