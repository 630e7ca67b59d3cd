import { CONFIG } from '@/app/config'

/** A place's page at the map service. */
export const placePage = (lat: string, lng: string) =>
  encodeURI(`https://www.google.com/maps/place/${lat},${lng}/@${lat},${lng}`)

/**
 * The address of a map picture, with the signature that the service asks for. Nothing without a key, or where the
 * browser doesn't sign.
 */
export async function mapPicture(query: string): Promise<string | undefined> {
  const { mapScript, googlemap_client_id: client, googlemap_crypto_key: key } = CONFIG
  if (!mapScript || !client || !key || !window.crypto?.subtle) return
  // The service keeps its pictures beside its script.
  const url = new URL(encodeURI(`staticmap?${query}&client=${client}`), new URL(mapScript, window.location.href))
  return `${url.href}&signature=${await signature(url.pathname + url.search, key)}`
}

/** HMAC-SHA1 over path and query, exactly as they are sent. Key and signature are Base64 with "-" and "_". */
export async function signature(pathAndQuery: string, key: string) {
  const bytes = Uint8Array.from(atob(key.replace(/-/g, '+').replace(/_/g, '/')), character => character.charCodeAt(0))
  const secret = await crypto.subtle.importKey('raw', bytes, { name: 'HMAC', hash: 'SHA-1' }, false, ['sign'])
  const digest = await crypto.subtle.sign('HMAC', secret, new TextEncoder().encode(pathAndQuery))
  return btoa(String.fromCharCode(...new Uint8Array(digest))).replace(/\+/g, '-').replace(/\//g, '_')
}
