import { useTranslation } from '../../../i18n/useTranslation';
import type { PlaybackLimitations } from '../../../playback/playbackRecords';
import { dimensions } from '../../../ui/foundation/dimensions';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { PictureNote } from './PictureNote';

const styles = createStyles({ place: { top: dimensions.screen.container.paddingTop } });

/** Stays while the controls go: it says why nothing can be skipped. */
export function AdBreakShortDetailsView({
  adBreak,
}: {
  readonly adBreak: NonNullable<PlaybackLimitations['adBreak']>;
}) {
  const { t } = useTranslation();
  return (
    <PictureNote testID="ad_notice" place={styles.place}>
      {t('mediaPlayer.adBreak', { index: adBreak.currentAdIndex + 1, numberOfAds: adBreak.numberOfAds })}
    </PictureNote>
  );
}
