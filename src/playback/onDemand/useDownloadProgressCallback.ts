import { useCallback } from 'react';
import type { DownloadProgress } from '../../model/downloads/downloadTypes';
import { isDownloadingState } from './DownloadUtils';

/** Answers a listener for the reports of all downloads, which passes on the progress of this one while it runs. */
export function useDownloadProgressCallback(id: string | undefined, onProgress: (progress: number) => void) {
  return useCallback(
    (report: DownloadProgress) => {
      if (report.id === id && isDownloadingState(report.status)) onProgress(report.progress);
    },
    [id, onProgress],
  );
}
