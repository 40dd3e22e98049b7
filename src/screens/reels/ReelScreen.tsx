import { useState } from 'react';
import type { AppRoutes } from '../../core/AppRoutes';
import { useTranslation } from '../../i18n/useTranslation';
import { View } from '../../ui/foundation/elements/View';
import { useLazyMemo } from '../../ui/foundation/hooks/useLazyMemo';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { useGrowingList } from '../../ui/foundation/paging/useGrowingList';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { ActionRow } from '../../ui/kit/modal/ActionRow';
import { Notice } from '../../ui/kit/modal/Notice';
import { Spinner } from '../../ui/kit/Spinner';
import { openFeed } from './openFeed';
import { ReelHeader } from './ReelHeader';
import { ReelList } from './ReelList';
import { useHasWayBack } from './useHasWayBack';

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
  // openFeed doesn't use attempt. It is a dependency so that a retry makes a new function, and
  // with it a new generator that begins at the first page.
  const open = useLazyMemo(() => () => openFeed(id, filter), [id, filter, attempt]);
  // An error shows only while the list is empty. When a later page fails, the reels already there
  // stay.
  const { items: reels, error, isLoading, grow } = useGrowingList(open);
  const retry = {
    text: t('common.tryAgain'),
    testID: 'button_retry',
    highlighted: true,
    onPress: () => setAttempt(attempt + 1),
  };
  // findIndex gives -1 for a reel that isn't in the feed or when no id was passed, and the list
  // then begins at 0. The first page reaches as far as the pressed reel, so its index is settled
  // before ReelList mounts.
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
          onEndNear={grow}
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
