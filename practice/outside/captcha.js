/* Stands in for the captcha service's script: a box to tick, and a response that is good for one check. */
(() => {
  const boxes = []

  window.grecaptcha = {
    ready: run => run(),
    render(element) {
      const box = Object.assign(document.createElement('input'), { type: 'checkbox' })
      box.style = 'width: 26px; height: 26px'
      box.onchange = () => { box.value = `practice-${Math.random()}` }
      const label = document.createElement('label')
      label.style = 'display: flex; align-items: center; gap: 12px; max-width: 304px; height: 78px; padding: 16px;'
        + 'border: 1px solid #ccc; border-radius: 4px; background: #f9f9f9'
      label.append(box, 'I\'m not a robot')
      element.append(label)
      return boxes.push(box) - 1
    },
    getResponse: widget => (boxes[widget].checked ? boxes[widget].value : ''),
    reset(widget) { boxes[widget].checked = false },
  }
})()
