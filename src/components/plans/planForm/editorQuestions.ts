/*
 * Supplies the warning for incomplete forms and the questions that come before rows or entered
 * values are dropped; they only ask, so the caller does the dropping.
 */
import { confirm } from '@/platform/dialogs'

export const INCOMPLETE = 'Please complete all required fields.'

const GAPS = 'By deleting you will need to update other rows of range to ensure there are no gaps between all ranges. '
  + 'Cancel / Delete'

export const mayDeleteRow = (isRange: boolean) => confirm({
  title: 'Are you sure you want to delete this row?',
  text: isRange ? GAPS : undefined,
  yes: 'Delete',
  no: 'Cancel',
  mustAnswer: true,
})

/**
 * `ending` is joined on without a space, so it has to bring its own.
 */
export const mayChangeMetric = (ending = '') => confirm({
  title: 'Are you sure you want to change plan metrics?',
  text: `By changing metrics you will lose all the values entered in your table.${ending}`,
  yes: 'Change Metrics',
  no: 'Cancel',
  mustAnswer: true,
})
