// Lists of a user's boards, and the boards and groups of a menu.
import { workBoards, boardsOfMenus, menuGroups } from '../../data/boards'
import { readableRows } from '../../world/db'
import { findPerson } from '../../world/people'
import { defineService, ok } from '../service'

type Board = ReturnType<typeof workBoards>[number]
type Test = (board: Board, identityId: string) => boolean

const isOwn: Test = (board, identityId) => board.identityId === identityId
const isJoined: Test = (board, identityId) => board.memberIds.includes(identityId)
const isUsed: Test = (board, identityId) => isOwn(board, identityId) || isJoined(board, identityId)

const LISTS: [mine: string, byIdentity: string, Test][] = [
  ['getMyLastestOperateBoardList', 'getBoardListLastestByIdentityId', isUsed],
  ['getMyCreatedBoardList', 'getBoardListCreatedByIdentityId', isOwn],
  ['getMyParticipationBoardList', 'getBoardListJoinedByIdentityId', isJoined],
  ['getMyPublicBoardList', 'getBoardListOrganPublicByIdentityId', (board) => board.isPublic],
  [
    'getMyConcernedBoardList',
    'getBoardListFollowedByIdentityId',
    (board, id) => board.followerIds.includes(id),
  ],
]

const boardResponse = ({ boardId, boardName, boardDesc, createDate }: Board) => ({
  boardId,
  boardName,
  boardDesc,
  createDate,
})

export default defineService('units', (app, db) => {
  for (const [mine, byIdentity, test] of LISTS) {
    // Returns the boards of the identity's unit, which may be another unit than the one of this gateway.
    // Users send all these requests to the gateway of their own unit.
    function listFor(identityId: string) {
      const unitId = findPerson(db.everywhere, identityId)?.enterpriseId
      const ofUnit = db(workBoards).filter(({ enterpriseId }) => enterpriseId === unitId)
      return ok(ofUnit.filter((board) => test(board, identityId)).map(boardResponse))
    }
    app.get(`/board/auth/board/${mine}`, (c) => listFor(c.var.user.identityId))
    app.get(`/board/auth/common/index/${byIdentity}/:identityId`, (c) => listFor(c.req.param('identityId')))
  }

  app.get('/board/auth/board/getSearchBoardList/:name', (c) =>
    ok(
      readableRows(db, db(workBoards))
        .filter((board) => isUsed(board, c.var.user.identityId) || board.isPublic)
        .filter(({ boardName }) => boardName.includes(c.req.param('name')))
        .map(boardResponse),
    ),
  )

  app.get('/basic/auth/menu/board/getMenuBoardList/:menuId', (c) => {
    const ids = db(boardsOfMenus)[c.req.param('menuId')] ?? []
    const attached = readableRows(db, db(workBoards)).filter(({ boardId }) => ids.includes(boardId))
    return ok(
      attached.map((board) => ({
        ...boardResponse(board),
        defaultFlag: board.boardId === ids[0] ? '1' : '0',
      })),
    )
  })

  app.get('/basic/auth/group/getMenuGroupList/:menuId', (c) =>
    ok(db(menuGroups).filter(({ menuId }) => menuId === c.req.param('menuId'))),
  )
})
