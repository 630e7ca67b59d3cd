/*
 * Lists the addresses of the upload screens, whose code is loaded when a route asks for it. The
 * names double as keys of uploadKinds, so a rename must be made in both; recognition-items-upload
 * is the exception, as its controller carries its own settings.
 */
import type { Feature } from '@/app/feature'

/**
 * Shared by the three kinds that have a page in uploadKinds.
 */
const serverPage = () => import('./ServerPageUpload.vue')

export default {
  name: 'Biscova.FileUpload',
  routes: [
    { name: 'troopupload', url: '/upload/troop', title: 'Upload Troops', screen: serverPage },
    { name: 'troopgirlupload', url: '/upload/girl', title: 'Upload Girls', screen: serverPage },
    { name: 'troopbankinfoupload', url: '/upload/troopbankinfo', title: 'Upload Troop Bank Information', screen: serverPage },
    { name: 'achupload', url: '/upload/ach', title: 'Upload Troop Transactions', screen: () => import('./ACHUpload.vue') },
    {
      name: 'recognitionplanupload',
      url: '/upload/recognitionplan',
      title: 'Upload Recognition Plan Document',
      screen: () => import('./RecognitionPlanUpload.vue'),
    },
    {
      name: 'recognition-items-upload',
      url: '/upload/recognitionitems',
      beside: ['previousState'],
      title: 'Upload Recognition Items',
      screen: () => import('./recognitionItems/RecognitionItemUpload.vue'),
    },
  ],
} satisfies Feature
