const subjects = ['business', 'style-view', 'scene', 'work', 'admissions', 'services', 'membership']
const smallModules = ['main', 'enterprise', 'mobile', 'faceTrack', 'mobileAttendance']

/** @param {string} folder */
const inMain = (folder) => `quorixMobile/${folder}`

const foundation = inMain('foundation')
const designersCode = inMain('designers-code')
const desktopKit = inMain('desktop-kit')
const formEngine = inMain('form-engine')
const sharedRooms = ['common', foundation, designersCode, desktopKit, formEngine]

const throughGlobalViews = 'open the other view by its global name, with the popup service or by its URL'

/**
 * @typedef {object} Layer
 * @property {string} folder The path below `src/`.
 * @property {string[]} knows The other layers from which this layer may import.
 * @property {string} wayOut What the linter suggests instead of a forbidden import.
 * @property {boolean} [isFlat] If true, only the files directly in the folder belong to this layer, not its
 * subfolders.
 */

/**
 * All folders of `src/`, and from which folders each may import. If a folder is missing here, the linter
 * reports an error for each of its files, and for every import of these files.
 *
 * @type {Layer[]}
 */
export const layers = [
  { folder: 'common', knows: [], wayOut: 'Accept what you need as an argument, or move it to common.' },
  {
    folder: foundation,
    knows: ['common'],
    wayOut: `Move what you need to foundation, or ${throughGlobalViews}.`,
  },
  {
    folder: designersCode,
    knows: ['common', foundation],
    wayOut:
      'Accept what you need as an argument. This folder runs the scripts of all forms and pages and must not depend on any of them.',
  },
  {
    folder: desktopKit,
    knows: ['common'],
    wayOut: 'Accept what you need as a property or an argument, or move it to common.',
  },
  {
    folder: formEngine,
    knows: ['common', foundation, designersCode, desktopKit],
    wayOut: `Emit an event to the component that embeds the form, or ${throughGlobalViews}.`,
  },
  ...subjects.map((subject) => ({
    folder: inMain(subject),
    knows: sharedRooms,
    wayOut: `Move what both need to foundation or common, or ${throughGlobalViews}.`,
  })),
  // The files directly in `src/quorixMobile/`, such as `main.ts` and `routes.ts`. They combine the code of
  // all features.
  {
    folder: 'quorixMobile',
    isFlat: true,
    knows: [...sharedRooms, ...subjects.map(inMain)],
    wayOut: 'Move code that several modules need to common.',
  },
  ...['smallModules', 'memorandum', 'about'].map((folder) => ({
    folder,
    knows: ['common'],
    wayOut: 'Accept what you need as an argument, or move code that several modules need to common.',
  })),
  ...smallModules.map((folder) => ({
    folder,
    knows: ['common', 'smallModules'],
    wayOut: 'Move code that several modules need to smallModules or common.',
  })),
]
