import { ref } from 'vue'

const phone = window.matchMedia('(max-width: 767.98px)')

/** Whether the page is as narrow as a phone, where lists are cards. */
export const narrow = ref(phone.matches)
phone.addEventListener('change', () => { narrow.value = phone.matches })
