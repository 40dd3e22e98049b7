import { forwardTo } from '../../../core/forwardTo';
import type { DownloadOperations } from '../../core/adapter/DownloadOperations';
import { loadManagement } from '../account/loadManagement';
import type { Operations } from '../Vrx8CatalogAdapter';

export const downloadOperations: Operations<DownloadOperations> = forwardTo(
  loadManagement,
  'getDownloadsList',
  'startDownload',
  'approveDownload',
  'deleteDownloads',
  'deleteAllDownloads',
);
