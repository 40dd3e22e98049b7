/*
 * Lays a row over the top of the reels, below the safe area, with a back button at its start and
 * whatever the caller passes as children at its end. It keeps no state of its own: useHasWayBack
 * decides whether the button shows, and a press tries the back handler before the home screen.
 */
import type { ReactNode } from 'react';
import { useTranslation } from '../../i18n/useTranslation';
import { View } from '../../ui/foundation/elements/View';
import { useSafeAreaInsetsFixed } from '../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { openHome } from '../../ui/frame/navigation/destinations';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { PictureInPictureGuard } from '../../ui/frame/screen/PictureInPictureGuard';
import { IconType } from '../../ui/kit/icon/IconType';
import { ZorvanBackHandler } from '../../ui/kit/input/ZorvanBackHandler';
import { PreviewButton } from '../player/preview/PreviewButton';
import { reelHeader } from './ReelPage';
import { useHasWayBack } from './useHasWayBack';

/**
 * With box-none the row itself takes no touches, so a swipe or tap between its two ends still
 * reaches the reel beneath.
 */
const styles = createStyles({
  header: {
    position: 'absolute',
    start: reelHeader.margin,
    end: reelHeader.margin,
    flexDirection: 'row',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
});

/** The way back, and at the other end what can be done with a reel. */
export function ReelHeader({ children }: { readonly children?: ReactNode }) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsetsFixed();
  // Without a way back an empty View takes the button's place, since space-between would move a
  // lone child to the start.
  const hasWayBack = useHasWayBack();
  const navigation = useNavigation();
  return (
    <PictureInPictureGuard>
      <View style={[styles.header, { top: reelHeader.margin + insets.top }]}>
        {hasWayBack ? (
          <PreviewButton
            icon={IconType.BackMobile}
            label={t('common.back')}
            onPress={() => {
              // Home opens only when goBack reports that it did nothing, so one press never does
              // both.
              if (!ZorvanBackHandler.goBack({ isByKey: false })) openHome(navigation);
            }}
          />
        ) : (
          <View />
        )}
        {children}
      </View>
    </PictureInPictureGuard>
  );
}
