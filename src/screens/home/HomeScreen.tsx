import type { ComponentType } from 'react';
import { STBMenuState } from '../../ui/foundation/navigation/STBMenuState';
import { ZorvanScreenContainer } from '../../ui/frame/screen/ZorvanScreenContainer';
import { useNextScreenPreload } from '../../ui/frame/useNextScreenPreload';
import { usePopupPreload } from '../../ui/kit/modal/usePopupPreload';
import type { RowsProps } from '../../ui/kit/rows/Row';
import { useMediaPress } from '../browse/tiles/useMediaPress';
import type { MediaRow } from '../browse/tiles/useMediaRows';
import { PageContent } from '../pages/stack/PageContent';
import { usePlayerWarmUp } from '../player/usePlayerWarmUp';
import { useHomePage } from './useHomePage';

/** Decides what the home screen shows. Its form draws the header and the rows. */
export function HomeScreen({ Form }: { readonly Form: ComponentType<RowsProps<MediaRow>> }) {
  const { onMediaPress, popup } = useMediaPress();
  const page = useHomePage({ onMediaPress });
  const { status, rows, rowListeners, hasItems } = page;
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
      <PageContent page={page}>
        <Form rows={rows} {...rowListeners} />
      </PageContent>
      {popup}
    </ZorvanScreenContainer>
  );
}
