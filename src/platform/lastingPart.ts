import { defineAsyncComponent, type AsyncComponentLoader } from 'vue'

/** A component that loads when it is first shown. One whose file got lost comes a little later. */
export const lastingPart = (loader: AsyncComponentLoader) => defineAsyncComponent({
  loader,
  onError: (_failure, retry, _fail, attempts) => { setTimeout(retry, Math.min(attempts * 2000, 20_000)) },
})
