import { CONFIG } from '@/app/config'
import { loadScript } from './outside'
import { cardFieldStyle } from './cardFieldStyle'

export type CardField = 'cardNumber' | 'cardExpiration' | 'cardCvv'

export interface CardFieldEvent { source: string, type: string, classes: string[] }
export interface TokenAnswer { token_value: string }
export interface TokenRefusal { error: { message: string } }

interface CardFieldOptions {
  publicKey: string | undefined
  /** The element ids of the form and of the three empty elements in it. */
  formId: string
  cardNumberId: string
  cardExpirationId: string
  cardCvvId: string
  onTokenSuccess?: (answer: TokenAnswer) => void
  onTokenError?: (refusal: TokenRefusal) => void
  onEvent?: (event: CardFieldEvent) => void
}

interface CardHandle {
  /** The processor's field object, once its script is there. */
  api?: ProcessorFields
  /** Whether the fields can be shown. */
  ready: Promise<boolean>
  /** Takes the fields away. No answer and no event comes after it. */
  clear: () => void
}

interface ProcessorFields {
  Messages: { post: (request: object, field: CardField) => void }
  dispose: () => void
}

declare global {
  interface Window {
    Heartland?: { HPS: new (options: object) => ProcessorFields }
  }
}

const placeholders = { cardNumber: '•••• •••• •••• ••••', cardExpiration: 'MM / YYYY', cardCvv: 'CVV' }

/** One function for all handles: a form keeps it once, and stays on the page also between two of them. */
const stay = (event: Event) => event.preventDefault()

/** The card processor's own fields in a payment form. What is typed there never reaches the app. */
export const heartlandService = {
  /** Shows the fields. Each submission of the form then gets one answer: a single-use token or an error. */
  init(
    { publicKey, formId, cardNumberId, cardExpirationId, cardCvvId, onTokenSuccess, onTokenError, onEvent }: CardFieldOptions,
  ): CardHandle {
    const form = document.getElementById(formId)
    const targets = { cardNumber: cardNumberId, cardExpiration: cardExpirationId, cardCvv: cardCvvId }
    let live = true
    let asking = false

    function answer<T>(tell: ((answer: T) => void) | undefined, value: T) {
      if (!asking) return
      asking = false
      tell?.(value)
    }

    async function show() {
      if (!publicKey) throw new Error('There is no key for the card processor')
      await loadScript(CONFIG.tokeniserScript)
      if (!live) return
      handle.api = new window.Heartland!.HPS({
        publicKey,
        type: 'iframe',
        fields: Object.fromEntries(Object.entries(targets).map(([field, target]) =>
          [field, { target, placeholder: placeholders[field as CardField] }])),
        style: cardFieldStyle,
        onTokenSuccess: (token: TokenAnswer) => answer(onTokenSuccess, token),
        onTokenError: (refusal: TokenRefusal) => answer(onTokenError, refusal),
        onEvent: (event: CardFieldEvent) => { if (live) onEvent?.(event) },
      })
    }

    function submit() {
      if (asking) return
      asking = true
      try {
        if (!handle.api) throw new Error('The card fields are not there')
        handle.api.Messages.post({ accumulateData: true, action: 'tokenize', message: publicKey }, 'cardNumber')
      } catch (failure) {
        answer(onTokenError, { error: { message: String(failure) } })
      }
    }

    function clear() {
      if (!live) return
      live = asking = false
      form?.removeEventListener('submit', submit)
      try {
        handle.api?.dispose()
      } catch (failure) {
        console.warn('The card fields could not be disposed of', failure)
      }
      // The processor's notices stand beside its fields.
      for (const id of Object.values(targets)) document.getElementById(id)?.replaceChildren()
    }

    form?.addEventListener('submit', stay)
    form?.addEventListener('submit', submit)
    const handle: CardHandle = { clear, ready: show().then(() => true, () => false) }
    return handle
  },

  isEventSourceCardNumber: ({ source }: CardFieldEvent) => source === 'cardNumber',
  isEventSourceCardExpiration: ({ source }: CardFieldEvent) => source === 'cardExpiration',
  isEventSourceCardCvv: ({ source }: CardFieldEvent) => source === 'cardCvv',
  isEventClassValid: ({ classes }: CardFieldEvent) => classes.includes('valid'),
  isEventTypeOnKeyUp: ({ type }: CardFieldEvent) => type === 'keyup',
}
