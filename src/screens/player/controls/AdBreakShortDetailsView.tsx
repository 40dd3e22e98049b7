import { useTranslation } from '../../../i18n/useTranslation';
import { isMobile } from '../../../platform/flags';
import type { PlaybackLimitations } from '../../../playback/playbackRecords';
import { dimensions } from '../../../ui/foundation/dimensions';
import { useSafeAreaInsetsFixed } from '../../../ui/foundation/hooks/useSafeAreaInsetsFixed';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { PictureNote } from './PictureNote';

const margin = isMobile ? dimensions.margins.xLarge : laterDimensions.player.bigScreenPadding.horizontal;

interface Props {
  readonly adBreak: NonNullable<PlaybackLimitations['adBreak']>;
  /** Of the controls that come and go below it. */
  readonly bottom: number;
  /** Of what lies beside it, where reading starts. */
  readonly startInset?: number;
}

/** Stays while the controls go: it says why nothing can be skipped. */
export function AdBreakShortDetailsView({ adBreak, bottom, startInset = 0 }: Props) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsetsFixed();
  const start = margin + (startInset || Math.max(insets.left, insets.right));
  return (
    <PictureNote testID="ad_notice" place={{ bottom: bottom + insets.bottom, start }}>
      {t('mediaPlayer.adBreak', { index: adBreak.currentAdIndex + 1, numberOfAds: adBreak.numberOfAds })}
    </PictureNote>
  );
}
