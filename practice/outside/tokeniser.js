/* Stands in for the card processor's script: frames to type into, the events of their fields, and a token for a good card. */
(() => {
  // Resolved next to this script's own address, and at once, since `document.currentScript` is
  // null by the time a token is wanted.
  const service = new URL('tokens', document.currentScript.src)

  const brands = { visa: /^4/, mastercard: /^(5[1-5]|2[2-7])/, amex: /^3[47]/, discover: /^6(011|5)/, jcb: /^35/ }
  const digitsOf = text => text.replace(/\D/g, '')
  // The Luhn sum: from the right, every second digit is doubled and the digits of the product are
  // added, so 8 gives 16 and counts 7. For 4111111111111111 the sum is 30, and a multiple of ten
  // is valid.
  const checkSum = digits => [...digits].reverse().reduce((sum, digit, i) => sum + (i % 2 ? (digit * 2) % 10 + (digit > 4) : +digit), 0)

  // The keys are also the names in `options.fields` and the `source` of events. `tokenise` goes
  // through them in this order, so the first wrong one is the one reported.
  const kinds = {
    cardNumber: {
      title: 'Card number',
      // A space follows four digits only if another digit comes, so deleting never meets a
      // trailing space.
      show: digits => digits.slice(0, 19).replace(/(.{4})(?=.)/g, '$1 '),
      isValid: digits => digits.length > 12 && checkSum(digits) % 10 === 0,
    },
    cardExpiration: {
      title: 'Card expiration',
      show: digits => (digits.length > 2 ? `${digits.slice(0, 2)} / ${digits.slice(2, 6)}` : digits),
      isValid(digits) {
        const [month, year] = [digits.slice(0, 2), digits.slice(2)]
        // Months count from 0 in `Date`, so 12 / 30 gives 1 January 2031: a card holds through the
        // end of its month.
        return month > 0 && month < 13 && new Date(year.length === 2 ? `20${year}` : year, month) > new Date()
      },
    },
    cardCvv: { title: 'Card CVV', show: digits => digits.slice(0, 4), isValid: digits => digits.length > 2 },
  }

  const sheetOf = style => Object.entries(style).map(([selector, rules]) =>
    `${selector}{${Object.entries(rules).map(rule => rule.join(':')).join(';')}}`).join('\n')

  class HPS {
    inputs = {}
    frames = []
    /**
     * The page posts its public key as the message to ask for a token; the answer comes through
     * the callbacks in the options.
     */
    Messages = { post: ({ message }) => this.tokenise(message) }

    constructor(options) {
      this.options = options
      const notice = document.createElement('div')
      notice.textContent = 'This page is currently in test mode. Do not use real/active card numbers.'
      document.getElementById(options.fields.cardNumber.target).append(notice)
      for (const [source, field] of Object.entries(options.fields)) this.add(source, field)
    }

    add(source, { target, placeholder }) {
      const frame = document.createElement('iframe')
      frame.title = kinds[source].title
      frame.style = 'display: block; width: 100%; height: 50px; border: 0'
      // Set before the frame is appended, because an empty frame may load as soon as it is in the
      // page.
      frame.onload = () => this.fill(frame.contentDocument, source, placeholder)
      document.getElementById(target).append(frame)
      this.frames.push(frame)
    }

    fill(page, source, placeholder) {
      page.head.append(Object.assign(page.createElement('style'), { textContent: `body{margin:0}${sheetOf(this.options.style)}` }))
      const input = Object.assign(page.createElement('input'), { id: 'heartland-field', name: source, placeholder, inputMode: 'numeric' })
      input.setAttribute('aria-label', kinds[source].title)
      page.body.append(input)
      this.inputs[source] = input
      for (const type of ['focus', 'input', 'keyup', 'change', 'blur']) {
        input.addEventListener(type, () => {
          const digits = digitsOf(input.value)
          // Setting a value from a script fires no input event, so this doesn't call itself. The
          // other events leave the text alone.
          if (type === 'input') input.value = kinds[source].show(digits)
          const brand = source === 'cardNumber' && Object.keys(brands).find(name => brands[name].test(digits))
          input.className = [kinds[source].isValid(digits) ? 'valid' : 'invalid', brand && `card-type-${brand}`].filter(Boolean).join(' ')
          this.options.onEvent({ source, type, classes: [...input.classList] })
        })
      }
    }

    /**
     * The fields are checked first, and the service is asked only when none is wrong. A field
     * whose frame hasn't loaded counts as empty, hence as invalid.
     */
    async tokenise(publicKey) {
      const { onTokenSuccess, onTokenError } = this.options
      const refuse = message => onTokenError({ error: { message } })
      // Lets `post` return before any callback runs, even when the refusal needs no request.
      await 0
      const wrong = Object.keys(kinds).find(source => !kinds[source].isValid(digitsOf(this.inputs[source]?.value ?? '')))
      if (wrong) return refuse(`${kinds[wrong].title} is invalid.`)
      try {
        // Four digits are enough, since the service builds its token from the last four.
        const card = digitsOf(this.inputs.cardNumber.value).slice(-4)
        const answer = await fetch(service, { method: 'POST', body: JSON.stringify({ publicKey, card }) })
        if (answer.ok) onTokenSuccess(await answer.json())
        else refuse('The card was refused.')
      } catch {
        refuse('There was no answer.')
      }
    }

    dispose() {
      for (const frame of this.frames) frame.remove()
    }
  }

  window.Heartland = { HPS }
})()
