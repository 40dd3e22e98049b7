import { useTranslation } from '../../../i18n/useTranslation';
import type { PlaybackLimitations } from '../../../playback/playbackRecords';
import { dimensions } from '../../../ui/foundation/dimensions';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const { margins, radius, screen } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ playerScreen }) =>
  createStyles({
    notice: {
      position: 'absolute',
      top: screen.container.paddingTop,
      alignSelf: 'center',
      paddingHorizontal: margins.xLarge,
      paddingVertical: margins.medium,
      borderRadius: radius.max,
      backgroundColor: playerScreen.overlay,
      pointerEvents: 'none',
    },
  }),
);

/** Stays while the controls go: it says why nothing can be skipped. */
export function AdBreakShortDetailsView({
  adBreak,
}: {
  readonly adBreak: NonNullable<PlaybackLimitations['adBreak']>;
}) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  return (
    <ZorvanText testID="ad_notice" textType={TextType.BodyBold} style={styles.notice}>
      {t('mediaPlayer.adBreak', { index: adBreak.currentAdIndex + 1, numberOfAds: adBreak.numberOfAds })}
    </ZorvanText>
  );
}
