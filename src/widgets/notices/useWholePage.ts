import { onScopeDispose, ref, watchEffect } from 'vue'

/** Whether a form shows: when all that it offers has come, or after five seconds. It stays while something is read again. */
export function useWholePage(isWhole: () => boolean) {
  const shows = ref(false)
  watchEffect(() => { shows.value ||= isWhole() })
  const timer = setTimeout(() => { shows.value = true }, 5000)
  onScopeDispose(() => clearTimeout(timer))
  return shows
}
