import { useState } from 'react';
import type { AppRoutes } from '../../core/AppRoutes';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import { fetchWholeGeneratorContent } from '../../core/pages';
import { useTranslation } from '../../i18n/useTranslation';
import type { ContentFilter } from '../../model/catalog/ContentFilter';
import { isReel } from '../../model/media/guards';
import type { ReelObject } from '../../model/media/ReelObject';
import { View } from '../../ui/foundation/elements/View';
import { useAsyncRequest } from '../../ui/foundation/hooks/useAsyncRequest';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { ActionRow } from '../../ui/kit/modal/ActionRow';
import { Notice } from '../../ui/kit/modal/Notice';
import { Spinner } from '../../ui/kit/Spinner';
import { ReelHeader } from './ReelHeader';
import { ReelList } from './ReelList';
import { useHasWayBack } from './useHasWayBack';

const PAGE_SIZE = 100;

const stylesUpdater = new LaterStylesUpdater(({ playerScreen }) =>
  createStyles({ screen: { overflow: 'hidden', color: 'white', backgroundColor: playerScreen.background } }),
);

/** Short upright clips that are swiped through. */
export function ReelScreen() {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const { id, filter, screenTitle = '' } = useRouteParams<AppRoutes.Reel>();
  const { size } = useScreenInfo();
  const [attempt, setAttempt] = useState(0);
  const { data: reels = [], error, isLoading } = useAsyncRequest(() => fetchReels(id, filter), [id, filter, attempt]);
  const retry = {
    text: t('common.tryAgain'),
    testID: 'button_retry',
    highlighted: true,
    onPress: () => setAttempt(attempt + 1),
  };
  return (
    <ZorvanScreenContainer
      testID="screen_reel"
      style={styles.screen}
      allowedOrientations="all"
      hideMobileMenu={useHasWayBack()}
      safeAreaDisabled
    >
      {reels.length > 0 ? (
        <ReelList
          reels={reels}
          firstIndex={Math.max(
            0,
            reels.findIndex((reel) => reel.id === id),
          )}
          screen={size}
          // One reel alone has none: what it gets is the title of the tab in which it was opened.
          title={filter ? screenTitle : ''}
        />
      ) : (
        <>
          <View style={defaultStyles.view}>
            {isLoading ? (
              <Spinner color="white" />
            ) : (
              <Notice title={t(error === undefined ? 'reels.noData' : 'reels.failed')}>
                {error !== undefined && <ActionRow actions={[retry]} />}
              </Notice>
            )}
          </View>
          <ReelHeader />
        </>
      )}
    </ZorvanScreenContainer>
  );
}

/** All of the filter, or else the one reel. */
async function fetchReels(id?: string, filter?: ContentFilter): Promise<readonly ReelObject[]> {
  if (filter) {
    const items = await fetchWholeGeneratorContent(mw.catalog.getContent([filter], { pageSize: PAGE_SIZE }));
    return items.filter(isReel);
  }
  if (id) return [await mw.catalog.getReelById(id)];
  Log.error('ReelScreen', 'Neither a reel nor a filter');
  return [];
}
