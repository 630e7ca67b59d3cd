import type { LiveMap, Point } from '@/platform/maps'
import type { MapPlace } from './places'

/** A booth's badge. It keeps what the screen wants of it also while there is no map, or none yet. */
export class BoothMarker {
  private readonly badge = document.createElement('button')
  private readonly position: Point
  private takeOff?: () => void

  constructor({ latitude, longitude, type, premium, name = '' }: MapPlace, onClick: () => void) {
    this.position = { lat: Number(latitude), lng: Number(longitude) }
    this.badge.type = 'button'
    this.badge.className = type === 'FCFS' ? 'badge fcfs' : 'badge'
    this.badge.textContent = premium === true ? 'P' : ''
    this.badge.title = name
    // The list beside the map offers the same places to the keyboard.
    this.badge.tabIndex = -1
    this.badge.onclick = onClick
  }

  draw(map: LiveMap) {
    this.remove()
    this.takeOff = map.put(this.badge, this.position)
  }

  remove() {
    this.takeOff?.()
  }

  getPosition() {
    return this.position
  }

  setHidden() {
    this.badge.classList.add('hidden')
  }

  removeHidden() {
    this.badge.classList.remove('hidden')
  }

  /** Marks it selected, above the others and above the `OverlayMarker`. */
  setActive() {
    this.badge.classList.add('active')
  }

  removeActive() {
    this.badge.classList.remove('active')
  }
}

/** Dims the whole map but for the active badge. */
export class OverlayMarker {
  private readonly layer = document.createElement('div')

  constructor() {
    this.layer.className = 'dim'
  }

  draw(map: LiveMap) {
    map.put(this.layer)
  }

  show() {
    this.layer.classList.add('shown')
  }

  hide() {
    this.layer.classList.remove('shown')
  }
}
