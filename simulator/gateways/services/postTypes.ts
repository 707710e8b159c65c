import { postsOf } from '../../world/organs'
import { findPostType, postTypesOf } from '../../world/postTypes'
import type { PostType } from '../../world/types'
import { defineService, ok } from '../service'

const row = ({ postTypeId, postTypeName }: PostType) => ({ postTypeId, postTypeName })

export default defineService('units', (app, db) => {
  app.get('/basic/auth/user/userposttype/getEnterprisePostTypeList', (c) =>
    ok(postTypesOf(db, c.var.user.enterpriseId).map(row)),
  )
  app.get('/basic/unauth/userposttype/getUserPostTypeJoin', (c) => {
    const open = postTypesOf(db, c.req.query('enterpriseId') ?? '').filter(({ isOpen }) => isOpen)
    return ok(open.map(row))
  })
  app.get('/basic/unauth/userpost/getUserPostDetailsById/:id', (c) => {
    const postType = findPostType(db, c.req.param('id'))
    return ok(postType && { ...row(postType), customArgs: JSON.stringify(postType.questions) })
  })
  app.get('/basic/unauth/userpost/getPostListByEnterpriseId', (c) =>
    ok(postsOf(db, c.req.query('enterpriseId') ?? '').map(({ postId, postName }) => ({ postId, postName }))),
  )
})
