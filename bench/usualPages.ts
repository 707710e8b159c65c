// The pages that users open most often, with their URLs.
import { pageUrl } from './pages'
import { addForm, detail } from './recordScreens'

/**
 * `goal` limits the time until a page shows its first content. For example, 1.3 means: at most 1.3 times as
 * long as a list needs for its first records. Most goals are 70 % of the value that was measured when every
 * page still loaded a hundred files.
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
    // This page needs twice as much code as a list.
    goal: 1.3,
  },
]

export const signIn = { name: 'Sign-in screen', url: pageUrl('main'), content: 'input[type=password]' }
