import { appSettings } from '@/appSettings'

/** The service's page that offers the app. */
export const downloadAddress = `${appSettings.serviceUrl}/download/download.php`
