import type { ReactNode } from 'react';
import { useDownload } from '../../../ui/foundation/mwHooks/useDownload';
import { DownloadProgressContext } from '../../../ui/kit/icon/DownloadProgressRing';

interface Props {
  readonly mediaId: string | undefined;
  readonly children: ReactNode;
}

/** Fills the rings of `IconType.Downloading` within it. The progress draws nothing else anew. */
export function DownloadProgress({ mediaId, children }: Props) {
  const progress = useDownload(mediaId, (download) => download.progress) ?? 0;
  return <DownloadProgressContext value={progress}>{children}</DownloadProgressContext>;
}
