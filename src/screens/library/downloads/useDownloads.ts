import { useRef, useState } from 'react';
import { mw } from '../../../core/mw';
import { DownloadEvent } from '../../../model/downloads/downloadTypes';
import type { DownloadStatus } from '../../../platform/downloads';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { useServiceListener } from '../../../ui/foundation/mwHooks/useServiceListener';

const getManager = () => mw.downloadManager;

/** What is on this device, while `isShown`. Their progress draws nothing anew. */
export function useDownloads(isShown: boolean) {
  const [version, setVersion] = useState(0);
  const refresh = () => setVersion((latest) => latest + 1);
  const statuses = useRef(new Map<string, DownloadStatus>());
  useServiceListener(DownloadEvent.Initialized, refresh, getManager, isShown);
  useServiceListener(DownloadEvent.DownloadRemoved, refresh, getManager, isShown);
  useServiceListener(
    DownloadEvent.DownloadChanged,
    ({ id, status }) => {
      if (statuses.current.get(id) === status) return;
      statuses.current.set(id, status);
      refresh();
    },
    getManager,
    isShown,
  );
  const { data = [], isLoading } = useAsyncRequest(() => mw.downloadManager.getDownloads(), [version], {
    enabled: isShown,
  });
  return { downloads: data, isLoading };
}
