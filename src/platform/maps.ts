import { CONFIG } from '@/app/config'
import { loadScript } from './outside'

export interface Point { lat: number, lng: number }

/** What we use of the map service's script. */
interface MapService {
  Map: new (element: HTMLElement, options: object) => ServiceMap
  LatLng: new (lat: number, lng: number) => ServicePoint
  OverlayView: new () => ServiceLayer
}
type ServicePoint = object
interface ServiceMap {
  getCenter: () => ServicePoint
  setCenter: (center: ServicePoint) => void
  setZoom: (zoom: number) => void
}
interface ServiceLayer {
  getPanes: () => { overlayMouseTarget: HTMLElement }
  getProjection: () => { fromLatLngToDivPixel: (point: ServicePoint) => { x: number, y: number } | null }
  setMap: (map: ServiceMap | null) => void
  onAdd: () => void
  draw: () => void
  onRemove: () => void
}

declare global {
  interface Window {
    google?: { maps: MapService }
    onMapService?: () => void
  }
}

let service: Promise<MapService> | undefined

/** The map service's script, once a page. After a failure the next call tries again. */
function loadMapService(): Promise<MapService> {
  return service ??= new Promise((resolve, reject) => {
    window.onMapService = () => resolve(window.google!.maps)
    const query = new URLSearchParams({ v: '3', client: CONFIG.googlemap_client_id, channel: 'APIClientChannel', callback: 'onMapService' })
    loadScript(CONFIG.mapScript && `${CONFIG.mapScript}?${query}`).catch((failure: Error) => {
      service = undefined
      reject(failure)
    })
  })
}

const zoom = 14

/** A map that the user can move. Fails when there is no map service or no way to it. */
export async function openMap(element: HTMLElement) {
  const { Map, LatLng, OverlayView } = await loadMapService()
  const map = new Map(element, { zoom, zoomControl: true, scrollwheel: false, streetViewControl: false })
  return {
    show({ lat, lng }: Point) {
      map.setCenter(new LatLng(lat, lng))
      map.setZoom(zoom)
    },
    /** Keeps an element at a place of the map, or in its middle, and gives back what takes it away. */
    put(item: HTMLElement, place?: Point) {
      const layer = new OverlayView()
      const point = place && new LatLng(place.lat, place.lng)
      layer.onAdd = () => layer.getPanes().overlayMouseTarget.append(item)
      layer.draw = () => {
        const pixel = layer.getProjection().fromLatLngToDivPixel(point ?? map.getCenter())
        if (pixel) Object.assign(item.style, { left: `${pixel.x}px`, top: `${pixel.y}px` })
      }
      layer.onRemove = () => item.remove()
      layer.setMap(map)
      return () => layer.setMap(null)
    },
  }
}

export type LiveMap = Awaited<ReturnType<typeof openMap>>
