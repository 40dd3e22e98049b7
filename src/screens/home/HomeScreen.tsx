import type { ComponentType } from 'react';
import { useEffect } from 'react';
import type { Component } from '../../cms/Page';
import type { AppRoutes } from '../../core/AppRoutes';
import { useTranslation } from '../../i18n/useTranslation';
import { initializeProfilerTag, Profiler } from '../../services/developer/Profiler';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterInactivityPopup } from '../../ui/frame/inactivity/LaterInactivityPopup';
import { useRouteParams } from '../../ui/frame/navigation/useNavigation';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { useNextScreenPreload } from '../../ui/frame/useNextScreenPreload';
import { useLaterCodePreload } from '../../ui/kit/modal/useLaterCodePreload';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { useMediaPress } from '../browse/tiles/useMediaPress';
import { PageContent } from '../pages/stack/PageContent';
import type { StackHandlers } from '../pages/stack/useStackedRows';
import { LaterTilePreview } from '../player/preview/laterTilePreview';
import { usePlayerWarmUp } from '../player/usePlayerWarmUp';
import type { ComponentStackProps } from '../promotions/usePageBanner';
import { useHomePage } from './useHomePage';

export interface HomeGridProps extends StackHandlers, Pick<ComponentStackProps, 'banners'> {
  readonly component: Component;
}

interface HomeScreenProps {
  readonly Form: ComponentType<ComponentStackProps>;
  /** Needed where `preparedHomePage.ts` lets a page be one grid. */
  readonly Grid?: ComponentType<HomeGridProps>;
}

const styles = createStyles({
  // The logo has its place. A screen reader begins at the heading all the same.
  heading: { position: 'absolute', opacity: 0, pointerEvents: 'none' },
});

/** Decides what the home screen shows. Its form draws the banners and the rows. */
export function HomeScreen({ Form, Grid }: HomeScreenProps) {
  const { t } = useTranslation();
  const { onMediaPress, popup } = useMediaPress();
  const page = useHomePage({ onMediaPress }, useRouteParams<AppRoutes.Home>()?.link);
  const { status, rows, banners, rowListeners, hasItems, isSettled, restart } = page;
  const isGrid = status.kind === 'grid';
  const isDrawn = hasItems || isGrid;
  usePlayerWarmUp(isDrawn);
  useNextScreenPreload(isDrawn);
  useLaterCodePreload(isDrawn);
  useEffect(() => Profiler.entry(initializeProfilerTag, 'homeScreenMounted'), []);

  return (
    <ZorvanScreenContainer
      testID="screen_home"
      // While there are rows, their form decides.
      menuState={status.kind === 'rows' ? undefined : STBMenuState.Transparent}
      mobileHeaderProps={{ showLogo: true, shouldDisplayMenu: true }}
      // The guide's refresh would hold up the first row.
      shouldUnblockIdleActionsOnAppear={isSettled}
    >
      <ZorvanText role="heading" aria-level={1} style={styles.heading}>
        {t('cms.home')}
      </ZorvanText>
      <PageContent page={page} TilePreview={LaterTilePreview}>
        {Grid && isGrid ? (
          <Grid component={status.component} banners={banners} onMediaPress={onMediaPress} />
        ) : (
          <Form banners={banners} rows={rows} hasItems={isSettled} restart={restart} {...rowListeners} />
        )}
      </PageContent>
      {isDrawn && <LaterInactivityPopup />}
      {popup}
    </ZorvanScreenContainer>
  );
}
