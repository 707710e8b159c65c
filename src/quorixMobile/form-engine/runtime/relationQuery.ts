import { watch } from 'vue'
import { buildRelationRequest, relationResult } from '../core/relationRequest'
import type { RelationFormField, RelationQueryConfig } from '../core/relationRequest'
import { openQuestion } from './newestWord'
import { createPausingProcessor, type RequestTask } from './requestQueue'
import type { Field } from './types'

/** Keeps the targets of a field's relation query up to date, for as long as the field lives. */
export function bindRelationQuery(field: Field, config: RelationQueryConfig | undefined): void {
  const links = config?.subLink
  if (!config?.data?.menuId || !links?.length || !field.form.isTrusted) return

  /** Seen from a cell, the form's own fields are the neighbours of its table. */
  const neighbourOf = ({ isTable }: RelationFormField) =>
    isTable ? field : (field.scope.row?.table ?? field)
  const valueOf = (other: RelationFormField) => neighbourOf(other).scope.models[other.model ?? '']

  const ask = (): RequestTask => {
    const targets = links.flatMap((link) => {
      const { field: target } = link
      return target?.model ? [{ link, model: target.model, question: openQuestion(neighbourOf(target)) }] : []
    })
    return {
      handleBefore: () => (field.isAlive ? buildRelationRequest(config, valueOf) : undefined),
      handleAfter(answer) {
        if (!field.isAlive) return
        for (const { link, model, question } of targets) question.fill(model, relationResult(link, answer))
      },
    }
  }
  const processor = createPausingProcessor()
  const query = () => field.form.waitFor(processor.process(ask()))

  if (!field.isFilledIn && (!field.form.editFlag || config.data.isUpdate)) query()

  const conditionFields = (config.filter?.cond ?? []).flatMap((condition) =>
    condition.fieldType === 'field' && condition.field ? [condition.field] : [],
  )
  // Compared as text: a list written back with the same content must not start the query again and again.
  watch(() => JSON.stringify(conditionFields.map(valueOf)), query)
}
