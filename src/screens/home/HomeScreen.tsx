import type { ComponentType } from 'react';
import { useEffect } from 'react';
import { initializeProfilerTag, Profiler } from '../../services/developer/Profiler';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { LaterInactivityPopup } from '../../ui/frame/inactivity/LaterInactivityPopup';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { useNextScreenPreload } from '../../ui/frame/useNextScreenPreload';
import { useLaterCodePreload } from '../../ui/kit/modal/useLaterCodePreload';
import { useMediaPress } from '../browse/tiles/useMediaPress';
import { PageContent } from '../pages/stack/PageContent';
import { LaterTilePreview } from '../player/preview/laterTilePreview';
import { usePlayerWarmUp } from '../player/usePlayerWarmUp';
import type { ComponentStackProps } from '../promotions/usePageBanner';
import { useHomePage } from './useHomePage';

/** Decides what the home screen shows. Its form draws the banners and the rows. */
export function HomeScreen({ Form }: { readonly Form: ComponentType<ComponentStackProps> }) {
  const { onMediaPress, popup } = useMediaPress();
  const page = useHomePage({ onMediaPress });
  const { status, rows, banners, rowListeners, hasItems, isSettled } = page;
  usePlayerWarmUp(hasItems);
  useNextScreenPreload(hasItems);
  useLaterCodePreload(hasItems);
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
      <PageContent page={page} TilePreview={LaterTilePreview}>
        <Form banners={banners} rows={rows} hasItems={isSettled} {...rowListeners} />
      </PageContent>
      {hasItems && <LaterInactivityPopup />}
      {popup}
    </ZorvanScreenContainer>
  );
}
