/*
 * Opens a plan document outside the app by its `docguid`; the Android shell gets a message
 * instead.
 */
import { toast } from '@/platform/messages'
import { isAndroidShell, openOutside } from '@/platform/outside'
import { downloadAddress } from '@/widgets/files/velFileUploaderService'

export function openPlanDocument(docguid: string) {
  if (isAndroidShell()) toast('Mobile app cannot download this document. Plese visit the website.', 'none')
  else openOutside(downloadAddress(docguid), { inApp: true, addressBar: true })
}
