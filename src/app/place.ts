import { createWebHashHistory, type RouterHistory } from 'vue-router'

/** Where the shown screen stands in the browser's history. */
let place: number | undefined
/** The browser is on its way back there after a step that was refused. */
let returning: { over: Promise<void>, end: () => void } | undefined

const positionNow = () => window.history.state?.position as number | undefined

/** Notes that the screen of the present address is shown now. */
export function settle() {
  const before = place
  place = positionNow()
  return { isStepBack: before !== undefined && place !== undefined && place < before }
}

export const isAtPlace = () => positionNow() === place

/** To be awaited by whoever moves on at once. */
export const untilReturned = () => returning?.over

/**
 * The router's history, which returns from refused steps by one step of the right length. The router itself would take
 * each of them back, and WebKit makes one of two that are asked for at once.
 */
export function createPlacedHistory(): RouterHistory {
  const history = createWebHashHistory()
  const move = history.go
  history.go = (steps, isTold = true) => {
    if (isTold) return move(steps)
    const distance = (place ?? NaN) - (positionNow() ?? NaN)
    if (returning || !distance) return
    beginReturn()
    move(distance || steps, false)
  }
  return history
}

function beginReturn() {
  let end = () => {}
  const over = new Promise<void>((resolve) => {
    end = () => {
      returning = undefined
      resolve()
    }
  })
  returning = { over, end }
  // A browser tells of no step that it didn't take.
  setTimeout(end, 1000)
}

// Listens before the router does.
window.addEventListener('popstate', (event) => {
  if (!returning) return
  const distance = (place ?? NaN) - (positionNow() ?? NaN)
  if (!distance) return returning.end()
  // Another press on Back came between.
  event.stopImmediatePropagation()
  window.history.go(distance)
})
