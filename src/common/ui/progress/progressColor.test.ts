import { expect, test } from 'vitest'
import { colorAt } from './progressColor'

test('the colour of a progress bar depends on the percentage', () => {
  const steps = [
    { color: 'green', percentage: 80 },
    { color: 'red', percentage: 20 },
  ]
  expect([0, 19, 20, 100].map((percentage) => colorAt(steps, percentage))).toEqual([
    'red',
    'red',
    'green',
    'green',
  ])
  expect([49, 50].map((percentage) => colorAt(['red', 'green'], percentage))).toEqual(['red', 'green'])
})
