import type { ComponentType } from 'react';
import { useState } from 'react';
import { isNotSupportedError } from '../../core/errors';
import { Log } from '../../core/log';
import { SECOND_MS } from '../../core/time';
import { delay } from '../../core/timers';
import { useTranslation } from '../../i18n/useTranslation';
import type { MediaObject } from '../../model/media/MediaObject';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { useNextScreenPreload } from '../../ui/frame/useNextScreenPreload';
import { ErrorBoundary } from '../../ui/kit/ErrorBoundary';
import { LazyInfoPopup } from '../../ui/kit/modal/lazyPopups';
import { usePopupPreload } from '../../ui/kit/modal/usePopupPreload';
import type { RowsProps } from '../../ui/kit/rows/Row';
import { zorvanLazy } from '../../ui/kit/zorvanLazy';
import { useBrowseTheme } from '../browse/browseTheme';
import type { Swimlane } from '../browse/data/Swimlane';
import { getShownName } from '../browse/info/mediaInfo';
import { NowContext, useBeat } from '../browse/now';
import { openMedia } from '../browse/tiles/openMedia';
import type { MediaRow } from '../browse/tiles/useMediaRows';
import type { RowRefreshProps } from '../pages/refresh/RowRefresh';
import { PageNotice } from '../pages/stack/PageNotice';
import { usePlayerWarmUp } from '../player/usePlayerWarmUp';
import { useHomePage } from './useHomePage';
import './home.css';

/** Asking for a chunk takes a television some milliseconds, which would hold up the frame of the first row. */
const REFRESH_AFTER_MS = SECOND_MS;

const RowRefresh = zorvanLazy<RowRefreshProps>(async () => {
  await delay(REFRESH_AFTER_MS);
  return (await import('../pages/refresh/RowRefresh')).RowRefresh;
}, null);

/** Decides what the home screen shows and what a press does. Its form draws the header and the rows. */
export function HomeScreen({ Form }: { readonly Form: ComponentType<RowsProps<MediaRow>> }) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const [unopened, setUnopened] = useState<MediaObject>();

  const onMediaPress = (media: MediaObject, swimlane: Swimlane) => {
    try {
      openMedia(navigation, media, swimlane);
    } catch (error) {
      if (!isNotSupportedError(error)) throw error;
      Log.info('HomeScreen', error);
      setUnopened(media);
    }
  };
  const { status, rows, restart, rowRefresh, rowListeners } = useHomePage({ onMediaPress });
  const hasItems = rows.some(({ items }) => items.length > 0);
  usePlayerWarmUp(hasItems);
  useNextScreenPreload(hasItems);
  usePopupPreload(hasItems);

  return (
    <ZorvanScreenContainer
      testID="screen_home"
      menuState={STBMenuState.Transparent}
      mobileHeaderProps={{ showLogo: true, shouldDisplayMenu: true }}
      // The guide's refresh would hold up the first row.
      shouldUnblockIdleActionsOnAppear={hasItems || status.kind === 'empty' || status.kind === 'failed'}
    >
      <div className="home" style={useBrowseTheme()}>
        <NowContext value={useBeat()}>
          {status.kind === 'rows' ? (
            <Form rows={rows} {...rowListeners} />
          ) : (
            <PageNotice status={status} onRetry={restart} />
          )}
        </NowContext>
      </div>
      {hasItems && (
        <ErrorBoundary>
          <RowRefresh {...rowRefresh} />
        </ErrorBoundary>
      )}
      {unopened && (
        <LazyInfoPopup
          visible
          title={getShownName(unopened)}
          message={t('home.notSupported')}
          onClose={() => setUnopened(undefined)}
        />
      )}
    </ZorvanScreenContainer>
  );
}
