import type { ServerPage } from '@/widgets/serverPages/page/ServerPage'
import type { UploadBaseController } from './UploadBaseController'

const startsAnew = /^\s*(onNewUpload|newTroopUpload|newGirlUpload)\(\s*\)/m

/** Ties the server's upload page to the screen, and gives the places in it that the screen fills. */
export function bindUploadPage(page: ServerPage, vm: UploadBaseController) {
  for (const button of page.all<HTMLElement>('[data-call]')) {
    if (!startsAnew.test(button.dataset.call!)) continue
    button.addEventListener('click', (event) => {
      event.preventDefault()
      void vm.onNewUpload()
    })
  }
  const notification = page.find('SendRegistrationNotification')
  if (notification && 'notify' in vm.query) {
    // From the start: a box that the server drew empty must not send mail.
    const follow = () => { vm.query.notify = String(notification.checked) }
    notification.addEventListener('change', follow)
    follow()
  }
  return {
    page,
    picker: page.find<HTMLElement>('fileUpload'),
    bar: page.all<HTMLElement>('[data-options="progressBarOptions"]')[0],
    report: page.find<HTMLElement>('progress-info-stats'),
  }
}

/** Shows and hides the page's parts. Their conditions are read, never run: "!fileUploaded", or several joined by "&&". */
export function switchParts(page: ServerPage, { fileUploaded, uploadComplete }: UploadBaseController) {
  const terms = new Map(Object.entries({ fileUploaded, uploadComplete })
    .flatMap(([name, value]) => [[name, value], [`!${name}`, !value]] as const))
  for (const part of page.all<HTMLElement>('[data-shown-if], [data-hidden-if]')) {
    const { shownIf, hiddenIf } = part.dataset
    const values = (shownIf ?? hiddenIf!).replace(/\s/g, '').split('&&').map(term => terms.get(term))
    if (!values.includes(undefined)) part.hidden = values.every(Boolean) === (shownIf === undefined)
  }
}
