// The pages that people open most, by address.
import { pageUrl } from './pages'
import { addForm, detail } from './recordScreens'

/**
 * `goal`: the time to the first content, as a multiple of the time to a list's first records. But for the work
 * centre it is 0.7 of what it was while each page read a hundred files.
 */
export const usualPages = [
  { ...detail, goal: 1.55 },
  { ...addForm, goal: 1.3 },
  {
    name: 'Approval form',
    url: pageUrl('quorixMobile', '/formdetail/execution-2/haveToken'),
    content: '.fm-form .wq-field',
    goal: 1.1,
  },
  {
    name: 'Portal',
    url: pageUrl('quorixMobile', '/style/page/style-company-portal'),
    content: '.wqms-view-item',
    goal: 1.6,
  },
  {
    name: "Unit's page",
    url: pageUrl('quorixMobile', '/style/page/style-feed-unit'),
    content: '.wqms-view-item',
    goal: 1.3,
  },
  {
    name: 'Work centre',
    url: pageUrl('quorixMobile', '/workmanager/workrecueillir'),
    content: '.collection-card',
    // It needs twice the code of a list.
    goal: 1.3,
  },
]

export const signIn = { name: 'Sign-in screen', url: pageUrl('main'), content: 'input[type=password]' }
