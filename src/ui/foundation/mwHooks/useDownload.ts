import { mw } from '../../../core/mw';
import type { DownloadObject } from '../../../model/downloads/DownloadObject';
import { DownloadEvent } from '../../../model/downloads/downloadTypes';
import { feedOf, useMirror } from './useMirror';

const { Initialized, DownloadChanged, DownloadRemoved } = DownloadEvent;

const downloadChanges = feedOf(() => mw.downloadManager, Initialized, DownloadChanged, DownloadRemoved);

/** A fact about what this device has of a title. Each change of that fact draws the component anew, and no other does. */
export function useDownload<Fact extends string | number | undefined>(
  mediaId: string | undefined,
  read: (download: DownloadObject) => Fact,
): Fact | undefined {
  const readFact = () => {
    const download = mediaId === undefined ? undefined : mw.downloadManager.findDownload(mediaId);
    return download && read(download);
  };
  return useMirror(downloadChanges, readFact, { inputs: [mediaId] });
}
