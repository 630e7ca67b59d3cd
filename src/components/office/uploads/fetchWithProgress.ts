export interface Transfer {
  /** Told how much of the body has left, 0 to 100. */
  onProgress: (percent: number) => void
  signal: AbortSignal
}

/** Stands in for `fetch`, which can't tell how far a file has travelled. */
export const fetchWithProgress = ({ onProgress, signal }: Transfer) => (url: string, { method = 'POST', body }: RequestInit) =>
  new Promise<Response>((resolve, reject) => {
    const request = new XMLHttpRequest()
    request.open(method, url)
    request.withCredentials = true
    request.upload.onprogress = ({ loaded, total }) => onProgress(total ? 100 * loaded / total : 0)
    request.onload = () => resolve(new Response(request.responseText || null, { status: request.status }))
    request.onerror = request.onabort = () => reject(new Error('The file did not arrive'))
    signal.addEventListener('abort', () => request.abort())
    request.send(body as FormData)
  })
