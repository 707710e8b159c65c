const subjects = ['business', 'style-view', 'scene', 'work', 'admissions', 'services', 'membership']
const smallModules = ['main', 'enterprise', 'mobile', 'faceTrack', 'mobileAttendance']

/** @param {string} folder */
const inMain = (folder) => `quorixMobile/${folder}`

const foundation = inMain('foundation')
const formEngine = inMain('form-engine')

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
    folder: formEngine,
    knows: ['common', foundation],
    wayOut: `Raise an event for the form's host, or ${throughGlobalViews}.`,
  },
  ...subjects.map((subject) => ({
    folder: inMain(subject),
    knows: ['common', foundation, formEngine],
    wayOut: `Move what both need down to the foundation or to common, or ${throughGlobalViews}.`,
  })),
  // The entry, and the lists that put the subjects together.
  {
    folder: 'quorixMobile',
    isFlat: true,
    knows: ['common', foundation, formEngine, ...subjects.map(inMain)],
    wayOut: 'Move what modules share to common.',
  },
  ...['shell', 'memorandum', 'about'].map((folder) => ({
    folder,
    knows: ['common'],
    wayOut: 'Take what you need as an argument, or move what modules share to common.',
  })),
  ...smallModules.map((folder) => ({
    folder,
    knows: ['common', 'shell'],
    wayOut: 'Move what modules share to shell or common.',
  })),
]
