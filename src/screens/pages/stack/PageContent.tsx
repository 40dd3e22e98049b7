import type { ComponentType, ReactNode } from 'react';
import { SECOND_MS } from '../../../core/time';
import { delay } from '../../../core/timers';
import { ErrorBoundary } from '../../../ui/kit/ErrorBoundary';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';
import { useBrowseTheme } from '../../browse/browseTheme';
import { NowContext, useBeat } from '../../browse/now';
import type { TilePreviewProps } from '../../browse/tiles/TilePreviewContext';
import { TilePreviewContext } from '../../browse/tiles/TilePreviewContext';
import { PageNotice } from './PageNotice';
import type { StackedRows } from './useStackedRows';
import './pageContent.css';

/** Asking for a chunk takes a television some milliseconds, which would hold up the frame of the first row. */
const UPDATES_AFTER_MS = SECOND_MS;

const PageUpdates = zorvanLazy<Pick<StackedRows, 'stack'>>(async () => {
  await delay(UPDATES_AFTER_MS);
  return (await import('../refresh/PageUpdates')).PageUpdates;
}, null);

interface PageContentProps {
  readonly page: StackedRows;
  readonly TilePreview: ComponentType<TilePreviewProps> | undefined;
  /** The rows, in the form of the device, or the grid. */
  readonly children: ReactNode;
}

/** Fills what its screen leaves free with the page's rows, or with why there are none. */
export function PageContent({ page, TilePreview, children }: PageContentProps) {
  const { stack, status, restart, isSettled } = page;
  return (
    <>
      <div className="page-content" style={useBrowseTheme()}>
        <NowContext value={useBeat()}>
          {status.kind === 'rows' || status.kind === 'grid' ? (
            <TilePreviewContext value={TilePreview}>{children}</TilePreviewContext>
          ) : (
            <PageNotice status={status} onRetry={restart} />
          )}
        </NowContext>
      </div>
      {isSettled && (
        <ErrorBoundary>
          <PageUpdates stack={stack} />
        </ErrorBoundary>
      )}
    </>
  );
}
