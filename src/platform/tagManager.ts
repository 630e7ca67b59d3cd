declare global {
  interface Window {
    /** Defined by what stands around the app, where an installation counts its visitors. */
    googleTagManagerInit?: (key: string) => void
  }
}

/** Starts the tag manager. A page works without it, and also when it breaks. */
export function startTagManager(key = '') {
  try {
    window.googleTagManagerInit?.(key)
  } catch (failure) {
    console.warn('The tag manager did not start.', failure)
  }
}
