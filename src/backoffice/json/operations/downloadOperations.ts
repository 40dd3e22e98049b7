import type { DownloadOperations } from '../../core/adapter/DownloadOperations';
import { loadManagement } from '../account/loadManagement';
import type { Operations } from '../Vrx8CatalogAdapter';

export const downloadOperations: Operations<DownloadOperations> = {
  async getDownloadsList(device) {
    return (await loadManagement()).getDownloadsList(this, device);
  },

  async startDownload(mediaId) {
    return (await loadManagement()).startDownload(this, mediaId);
  },

  async approveDownload(downloadId) {
    return (await loadManagement()).approveDownload(this, downloadId);
  },

  async deleteDownloads(device, downloadIds) {
    return (await loadManagement()).deleteDownloads(this, device, downloadIds);
  },

  async deleteAllDownloads(device) {
    return (await loadManagement()).deleteAllDownloads(this, device);
  },
};
