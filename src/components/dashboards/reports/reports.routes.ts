/*
 * Declares the addresses of the report screens and loads a screen's code when it is asked for.
 */
import type { Feature } from '@/app/feature'

/**
 * One screen runs current and archived reports alike; the archived address adds the season to the
 * id.
 */
const runner = () => import('./runner/ReportDetail.vue')

export default {
  name: 'Biscova.Reports',
  routes: [
    { name: 'reports', url: '/reports', title: 'Reports', screen: () => import('./catalogue/ReportList.vue') },
    { name: 'report', url: '/report?id', title: 'Report', screen: runner },
    { name: 'archivereports', url: '/archives', title: 'Archived Reports', screen: () => import('./catalogue/ArchiveReportList.vue') },
    {
      name: 'archiveseason',
      url: '/archiveseason?id',
      title: 'Archived Reports',
      screen: () => import('./catalogue/ArchiveReportSeason.vue'),
    },
    { name: 'archivereport', url: '/archivereport?id&season', title: 'Archived Report', screen: runner },
  ],
} satisfies Feature
