import type { Component } from 'vue'
import { createLazyWidgetRegistry } from '@/quorixMobile/form-engine/runtime/widgetRegistry'
import type { StyleWidget } from '../core/types'

/** The component for each type of widget. Its code is loaded when a page needs it for the first time. */
const COMPONENTS: Record<string, () => Promise<{ default: Component }>> = {
  ad_text: () => import('./ad_text/AdText.vue'),
  application_list: () => import('./application_list/ApplicationList.vue'),
  baidu_map: () => import('./baidu_map/MapWidget.vue'),
  bind_url: () => import('./bind_url/BindUrl.vue'),
  breadcrumb: () => import('./breadcrumb/CrumbBar.vue'),
  charts_statistics: () => import('./charts_statistics/ChartsStatistics.vue'),
  checkbox_business: () => import('./checkbox_business/DeviceList.vue'),
  condition_list: () => import('./condition_list/ConditionList.vue'),
  condition_table: () => import('./condition_table/ConditionTable.vue'),
  count_down: () => import('./count_down/CountDown.vue'),
  custom_button: () => import('./custom_button/CustomButton.vue'),
  customer_service: () => import('./customer_service/CustomerService.vue'),
  detail_author_title: () => import('./detail_author_title/DetailAuthorTitle.vue'),
  detail_image: () => import('./detail_image/DetailImage.vue'),
  detail_text: () => import('./detail_text/DetailText.vue'),
  details_card: () => import('./details_card/DetailsCard.vue'),
  dynamic_child_card: () => import('./dynamic_child_card/ChildCards.vue'),
  dynamic_list: () => import('./dynamic_list/DynamicList.vue'),
  dynamic_name_card: () => import('./dynamic_name_card/NameCard.vue'),
  enterprise_card: () => import('./enterprise_card/EnterpriseCard.vue'),
  enterprise_title: () => import('./enterprise_title/EnterpriseTitle.vue'),
  expand_collapse: () => import('./expand_collapse/ExpandCollapse.vue'),
  icon: () => import('./icon/IconWidget.vue'),
  iframe: () => import('./iframe/FrameWidget.vue'),
  image_list: () => import('./image_list/ImageList.vue'),
  list_card: () => import('./list_card/ListCard.vue'),
  list_index: () => import('./list_index/ListIndex.vue'),
  menu: () => import('./menu/MenuWidget.vue'),
  more_button: () => import('./more_button/MoreButton.vue'),
  navigation: () => import('./navigation/NavigationBar.vue'),
  number_statistics: () => import('./number_statistics/NumberStatistics.vue'),
  pagination_list: () => import('./pagination_list/PaginationList.vue'),
  person_statistics: () => import('./person_statistics/PersonStatistics.vue'),
  personal_business_center: () => import('./personal_business_center/PersonalBusinessCenter.vue'),
  personal_my: () => import('./personal_my/PersonalMy.vue'),
  personal_search: () => import('./personal_search/PersonalSearch.vue'),
  personal_used: () => import('./personal_used/PersonalUsed.vue'),
  portal_list: () => import('./portal_list/PortalList.vue'),
  portal_list_notice: () => import('./portal_list_notice/PortalListNotice.vue'),
  portal_news: () => import('./portal_news/PortalNews.vue'),
  portal_news_list: () => import('./portal_news_list/PortalNewsList.vue'),
  radio_button: () => import('./radio_button/RadioButtons.vue'),
  search_input: () => import('./search_input/SearchInput.vue'),
  search_list: () => import('./search_list/SearchList.vue'),
  search_pagination_list: () => import('./search_pagination_list/SearchPaginationList.vue'),
  search_select: () => import('./search_select/SearchSelect.vue'),
  shuffling: () => import('./shuffling/ShufflingView.vue'),
  text: () => import('./text/TextWidget.vue'),
  text_image: () => import('./text_image/TextImage.vue'),
  time_steps: () => import('./time_steps/TimeSteps.vue'),
  vertical_title: () => import('./vertical_title/VerticalTitle.vue'),
  video: () => import('./video/VideoWidget.vue'),
  video_pagination_list: () => import('./video_pagination_list/VideoPaginationList.vue'),
  wx_open_launch: () => import('./wx_open_launch/OpenAppButton.vue'),
}

export const styleWidgetRegistry = createLazyWidgetRegistry(
  Object.fromEntries(Object.entries(COMPONENTS).map(([type, load]) => [type, { load }])),
)

/**
 * Returns true if the widget has its own scroll area. The box of the widget must then be as high as its
 * container, so that the widget can fill it.
 */
export function fillsHeight({ type, options }: StyleWidget): boolean {
  // "2": only one page is loaded. Otherwise the rows scroll inside the list.
  if (type === 'condition_list') return options.showPagination !== '2'
  // "1": the rows scroll inside the list (`PagingMode.scrollsInside`).
  if (type === 'search_pagination_list') return options.showPagination === '1'
  return type === 'search_list'
}
