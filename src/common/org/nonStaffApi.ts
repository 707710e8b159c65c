import { address, joinAddress } from '../http/address'
import type { HttpClient } from '../http/client'
import type { Page, Paging } from '../types/envelope'

/** Which directory of which unit. "0001" is the staff; the other codes name the non-staff directories. */
export interface DirectoryQuery {
  dataSource: string
  enterpriseId: string
}

/** How one directory of one unit is searched, and which commands its model knows. */
export interface ContactSearchConfig {
  titleName?: string
  /** The record type behind the directory's model. */
  instantRoute: string
  modelId: string
  /** Also what the friends of this directory belong to. */
  businessCategoryId: string
  configCommand: string
  queryCommand: string
  optionCommand: string
  detailCommand: string
  /** Answers for people who have only applied as friends. */
  applyDetailCommand?: string
  /** Over the page of a person. */
  detailTitleName?: string
  inviteModelId?: string
}

/** An organisation or a person directly below the organisation that was asked for. */
export interface ContactTreeNode {
  /** Of an organisation, or of a person's identity. */
  id: string
  /** `ORGAN` or `PERSON`. */
  type: string
  name: string
  organName?: string
  /** A file id. */
  photo?: string
  userId?: string
  postName?: string
  /** "4": the person has not activated the identity yet. */
  identityType?: string
  /** The record behind the node. */
  businessId?: string
  /** In the answer to a search by name. */
  identityList?: { organName?: string; postName?: string }[]
}

/** Without a `keyword` key the service lists a level; with one, even empty, it may search. */
export type ContactTreeQuery = DirectoryQuery & { organId?: string; keyword?: string }

/** What a model is asked: `command` is one of its configuration's, the other keys are that command's own. */
export interface ModelQuery {
  modelId: string
  command: string
  [key: string]: unknown
}

type Client = Pick<HttpClient, 'get' | 'post'>

/**
 * The directories of people who are no staff. `client` asks the signed-in unit's gateway; `gatewayClient` one that
 * the caller names, which gets the token only once it is trusted (see `confirmGateway`).
 */
export function createNonStaffApi(client: Client, gatewayClient = client) {
  return {
    queryContactSearchConfig: (query: DirectoryQuery) =>
      client.post<ContactSearchConfig | null>('/basic/auth/contact/search/config/query', query),

    customModelSingleQuery: <Data>(instantRoute: string, query: ModelQuery) =>
      client.post<Data | null>(address`/erp/${instantRoute}/auth/business/custom/model/singleQuery`, query),
    customModelMultiQueryList: <Row>(instantRoute: string, query: ModelQuery) =>
      client.post<Row[] | null>(
        address`/erp/${instantRoute}/auth/business/custom/model/multiQueryList`,
        query,
      ),
    /** The service reads the paging from the address, and its model from the body. */
    customModelMultiModelQueryPage: <Row>(instantRoute: string, query: ModelQuery & Paging) =>
      client.post<Page<Row> | null>(
        address`/erp/${instantRoute}/auth/business/custom/model/multiModelQueryPage`,
        query,
        { params: { pageNum: query.pageNum, pageSize: query.pageSize } },
      ),

    /** An empty gateway is the client's own. */
    getOrganAndUserTree: (gateway: string, query: ContactTreeQuery) =>
      gatewayClient.post<ContactTreeNode[] | null>(
        joinAddress(gateway, '/basic/auth/business/user/queryContactTree'),
        query,
      ),
  }
}
