/* Stands in for the map service's script: a map to drag and zoom, whose ground the practice server draws. */
(() => {
  // `document.currentScript` is set only while the script first runs, so its address is kept here
  // for the later picture requests and for the callback's name.
  const address = new URL(document.currentScript.src)
  const size = zoom => 256 * 2 ** zoom

  class LatLng {
    constructor(lat, lng) { Object.assign(this, { lat: () => lat, lng: () => lng }) }
  }

  function pixelOf(point, zoom) {
    const sine = Math.sin(point.lat() * Math.PI / 180)
    return { x: size(zoom) * (point.lng() + 180) / 360, y: size(zoom) * (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) }
  }

  // The inverse of `pixelOf`: the middle of the world's square gives latitude 0 and longitude 0.
  function placeAt({ x, y }, zoom) {
    const lat = 90 - 360 * Math.atan(Math.exp((y / size(zoom) - 0.5) * 2 * Math.PI)) / Math.PI
    return new LatLng(lat, x / size(zoom) * 360 - 180)
  }

  class Map {
    layers = new Set()
    /**
     * Its origin is the middle of the map's element, so whatever lies in it is placed by its
     * distance from the centre.
     */
    pane = document.createElement('div')
    ground = new Image()

    constructor(element, { zoom }) {
      Object.assign(this, { element, zoom })
      element.style.cssText += 'overflow: hidden; touch-action: none; cursor: grab'
      this.ground.draggable = false
      this.ground.alt = ''
      this.ground.style = 'position: absolute; translate: -50% -50%; max-width: none'
      this.pane.style = 'position: absolute; left: 50%; top: 50%'
      this.pane.append(this.ground)
      element.append(this.pane, this.button('+', 1, 56), this.button('−', -1, 12))
      element.addEventListener('pointerdown', event => this.drag(event))
    }

    button(text, step, bottom) {
      const button = Object.assign(document.createElement('button'), {
        type: 'button',
        textContent: text,
        title: step > 0 ? 'Zoom in' : 'Zoom out',
      })
      button.style = `position: absolute; right: 12px; bottom: ${bottom}px; width: 40px; height: 40px; `
        + 'background: #fff; font-size: 24px; text-align: center; box-shadow: 0 1px 4px #0006'
      // The buttons stay within zoom 8 to 18; `setZoom` itself takes any number.
      button.onclick = () => this.setZoom(Math.min(18, Math.max(8, this.zoom + step)))
      return button
    }

    /**
     * While the pointer moves, only the pane is shifted; the new centre is worked out once, on
     * release. Dragging 100 pixels to the right puts the centre 100 pixels further west.
     */
    drag({ target, clientX, clientY }) {
      if (target.closest('button')) return
      const move = ({ clientX: x, clientY: y }) => { this.pane.style.translate = `${x - clientX}px ${y - clientY}px` }
      const drop = ({ clientX: x, clientY: y }) => {
        removeEventListener('pointermove', move)
        if (!this.center) return
        const from = pixelOf(this.center, this.zoom)
        this.setCenter(placeAt({ x: from.x - x + clientX, y: from.y - y + clientY }, this.zoom))
      }
      addEventListener('pointermove', move)
      addEventListener('pointerup', drop, { once: true })
    }

    getCenter() { return this.center }

    setCenter(center) {
      this.center = center
      this.draw()
    }

    setZoom(zoom) {
      this.zoom = zoom
      this.draw()
    }

    /**
     * Without a centre there is nothing to draw, so a new map stays empty until `setCenter`. The
     * picture is asked for at twice the element's size, which leaves ground to show when it is
     * dragged.
     */
    draw() {
      if (!this.center) return
      const { clientWidth, clientHeight } = this.element
      const query = new URLSearchParams({
        center: `${this.center.lat()},${this.center.lng()}`,
        zoom: this.zoom,
        size: `${clientWidth * 2}x${clientHeight * 2}`,
      })
      this.ground.src = new URL(`mapground?${query}`, address)
      // The centre already includes the drag by now; a shift left here would count it twice.
      this.pane.style.translate = ''
      for (const layer of this.layers) layer.draw()
    }
  }

  class OverlayView {
    getPanes() { return { overlayMouseTarget: this.map.pane } }

    getProjection() {
      // Centre and zoom are read when the projection is asked for, so an overlay needs a new one
      // at each `draw`.
      const { center, zoom } = this.map
      return {
        fromLatLngToDivPixel(point) {
          const [to, from] = [pixelOf(point, zoom), pixelOf(center, zoom)]
          return { x: to.x - from.x, y: to.y - from.y }
        },
      }
    }

    /**
     * The old map is left before the new one is joined, and `onRemove` still finds the old one in
     * `this.map`. With no centre yet, the first `setCenter` draws the overlay. Passing null only
     * removes it.
     */
    setMap(map) {
      this.map?.layers.delete(this)
      if (this.map) this.onRemove()
      this.map = map
      if (!map) return
      map.layers.add(this)
      this.onAdd()
      if (map.center) this.draw()
    }
  }

  window.google = { maps: { Map, LatLng, OverlayView } }
  // The page names its function in the script's `callback` parameter; it is called last, when
  // `google.maps` exists.
  window[address.searchParams.get('callback')]?.()
})()
