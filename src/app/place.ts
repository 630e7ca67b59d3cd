import { createWebHashHistory, type RouterHistory } from 'vue-router'

let browserHistory: RouterHistory
/** Where the shown screen stands in the browser's history. */
let place: number | undefined
/** The browser is on its way back there after a step that was refused. */
let returning: { over: Promise<void>, end: () => void } | undefined

export const positionNow = () => window.history.state?.position as number | undefined

/** Notes that the screen of the present address is shown now. */
export function settle() {
  const before = place
  place = positionNow()
  const isStepBack = before !== undefined && place !== undefined && place < before
  const { back, current, forward } = window.history.state ?? {}
  // Below what `keepBackHere` has added lies nothing more of the app.
  if (isStepBack && back === null && forward === current) window.history.back()
  return { isStepBack }
}

/**
 * Where a link has opened the shown screen, Back would leave the app, on an iPhone without a question. From now on it
 * finds the same address once more, so the guards are asked.
 */
export function keepBackHere() {
  const { back, beside } = window.history.state ?? {}
  if (back !== null || !isAtPlace()) return
  browserHistory.push(browserHistory.location, { beside })
  place = positionNow()
}

export const isAtPlace = () => positionNow() === place

/** To be awaited by whoever moves on at once. */
export const untilReturned = () => returning?.over

/**
 * The router's history, which returns from refused steps by one step of the right length. The router itself would take
 * each of them back, and WebKit makes one of two that are asked for at once.
 */
export function createPlacedHistory(): RouterHistory {
  const history = browserHistory = createWebHashHistory()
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
