import type { ComponentType } from 'react';
import { isDesktopBrowser } from '../../platform/flags';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { LaterInactivityPopup } from '../../ui/frame/inactivity/LaterInactivityPopup';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { useNextScreenPreload } from '../../ui/frame/useNextScreenPreload';
import { useLaterCodePreload } from '../../ui/kit/modal/useLaterCodePreload';
import { zorvanExtra } from '../../ui/kit/zorvanExtra';
import { TilePreviewContext } from '../browse/tiles/TilePreviewContext';
import { useMediaPress } from '../browse/tiles/useMediaPress';
import { PageContent } from '../pages/stack/PageContent';
import { usePlayerWarmUp } from '../player/usePlayerWarmUp';
import type { ComponentStackProps } from '../promotions/usePageBanner';
import { useHomePage } from './useHomePage';

const TilePreview = isDesktopBrowser
  ? zorvanExtra(async () => (await import('../player/preview/TilePreview')).TilePreview)
  : undefined;

/** Decides what the home screen shows. Its form draws the banners and the rows. */
export function HomeScreen({ Form }: { readonly Form: ComponentType<ComponentStackProps> }) {
  const { onMediaPress, popup } = useMediaPress();
  const page = useHomePage({ onMediaPress });
  const { status, rows, banners, rowListeners, hasItems, isSettled } = page;
  usePlayerWarmUp(hasItems);
  useNextScreenPreload(hasItems);
  useLaterCodePreload(hasItems);

  return (
    <ZorvanScreenContainer
      testID="screen_home"
      // While there are rows, their form decides.
      menuState={status.kind === 'rows' ? undefined : STBMenuState.Transparent}
      mobileHeaderProps={{ showLogo: true, shouldDisplayMenu: true }}
      // The guide's refresh would hold up the first row.
      shouldUnblockIdleActionsOnAppear={isSettled}
    >
      <PageContent page={page}>
        <TilePreviewContext value={TilePreview}>
          <Form banners={banners} rows={rows} hasItems={isSettled} {...rowListeners} />
        </TilePreviewContext>
      </PageContent>
      {hasItems && <LaterInactivityPopup />}
      {popup}
    </ZorvanScreenContainer>
  );
}
