const subjects = ['business', 'style-view', 'scene', 'work', 'admissions', 'services', 'membership']
const smallModules = ['main', 'enterprise', 'mobile', 'faceTrack', 'mobileAttendance']

/** @param {string} folder */
const inMain = (folder) => `quorixMobile/${folder}`

const foundation = inMain('foundation')
const designersCode = inMain('designers-code')
const desktopKit = inMain('desktop-kit')
const formEngine = inMain('form-engine')
const sharedRooms = ['common', foundation, designersCode, desktopKit, formEngine]

const throughGlobalViews = 'open its view by its global name, through the popup service or by its address'

/**
 * @typedef {object} Layer
 * @property {string} folder Below src/.
 * @property {string[]} knows The other layers that it may import.
 * @property {string} wayOut What to do instead of any other import.
 * @property {boolean} [isFlat] Only the files that lie in the folder itself belong to it.
 */

/**
 * Every folder of src/ and what it may import. One that is not named here is refused.
 * @type {Layer[]}
 */
export const layers = [
  { folder: 'common', knows: [], wayOut: 'Take what you need as an argument, or move it down to common.' },
  {
    folder: foundation,
    knows: ['common'],
    wayOut: `Move what you need down to the foundation, or ${throughGlobalViews}.`,
  },
  {
    folder: designersCode,
    knows: ['common', foundation],
    wayOut: 'Take what you need as an argument: it runs the code of any definition, and knows none.',
  },
  {
    folder: desktopKit,
    knows: ['common'],
    wayOut: 'Take what you need as a property or an argument, or move it down to common.',
  },
  {
    folder: formEngine,
    knows: ['common', foundation, designersCode, desktopKit],
    wayOut: `Raise an event for the form's host, or ${throughGlobalViews}.`,
  },
  ...subjects.map((subject) => ({
    folder: inMain(subject),
    knows: sharedRooms,
    wayOut: `Move what both need down to the foundation or to common, or ${throughGlobalViews}.`,
  })),
  // The entry, and the lists that put the subjects together.
  {
    folder: 'quorixMobile',
    isFlat: true,
    knows: [...sharedRooms, ...subjects.map(inMain)],
    wayOut: 'Move what modules share to common.',
  },
  ...['smallModules', 'memorandum', 'about'].map((folder) => ({
    folder,
    knows: ['common'],
    wayOut: 'Take what you need as an argument, or move what modules share to common.',
  })),
  ...smallModules.map((folder) => ({
    folder,
    knows: ['common', 'smallModules'],
    wayOut: 'Move what modules share to smallModules or common.',
  })),
]
