import type { MapPoint } from '@/quorixMobile/foundation/map/MapProvider'

type Answer = (found: unknown) => void

/**
 * Creates the parts of the simulated map service that send requests to a server, for example the search. If a
 * request fails, the page is told that nothing was found.
 */
export function createMapSearch(origin: string) {
  const request = (path: string, query: object = {}): Promise<unknown> =>
    fetch(`${origin}/map/${path}?${new URLSearchParams({ ...query }).toString()}`)
      .then((response) => response.json() as Promise<{ data: unknown }>)
      .then(({ data }) => data)
      .catch(() => null)

  async function list(path: string, text: string, answer: Answer) {
    const found = ((await request(path, { text })) ?? []) as object[]
    answer({ getNumPois: () => found.length, getPoi: (index: number) => found[index] })
  }

  class Geolocation {
    status = 0
    getStatus = () => this.status
    getCurrentPosition = (answer: Answer) =>
      void request('locate').then((found) => {
        this.status = found ? 0 : 6
        answer(found)
      })
  }

  class Geocoder {
    getLocation = (point: MapPoint, answer: Answer) => void request('describe', point).then(answer)
  }

  class Autocomplete {
    search: (text: string) => void
    dispose = () => {}
    constructor(options: { onSearchComplete: Answer }) {
      this.search = (text) => void list('suggest', text, options.onSearchComplete)
    }
  }

  class LocalSearch {
    search: (text: string) => void
    constructor(_map: object, options: { onSearchComplete: Answer }) {
      this.search = (text) => void list('search', text, options.onSearchComplete)
    }
  }

  return { Geolocation, Geocoder, Autocomplete, LocalSearch }
}
