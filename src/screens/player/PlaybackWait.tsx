import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useNetworkConnected } from '../../ui/foundation/mwHooks/useNetworkConnected';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { Spinner } from '../../ui/kit/Spinner';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { useLasting } from './useLasting';

const SPINNER_AFTER_MS = 500;
/** Most pauses in the middle are over by then. */
const STALL_SPINNER_AFTER_MS = 2000;

const { margins, radius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ playerScreen }) =>
  createStyles({
    wait: { alignItems: 'center' },
    /** The picture that stands behind it may be white. */
    notice: { padding: margins.xLarge, borderRadius: radius.large, backgroundColor: playerScreen.overlay },
    reason: { marginTop: margins.large, textAlign: 'center' },
  }),
);

interface Props {
  /** The picture hasn't come yet, or stands still. */
  readonly isWaiting: boolean;
  readonly hasPicture: boolean;
}

/** Says that there is more to come. A viewer without a network is told at once why it doesn't. */
export function PlaybackWait({ isWaiting, hasPicture }: Props) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const isOffline = !useNetworkConnected();
  const isLong = useLasting(isWaiting, hasPicture ? STALL_SPINNER_AFTER_MS : SPINNER_AFTER_MS);
  if (!isWaiting || !(isLong || isOffline)) return null;
  return (
    <View style={[styles.wait, isOffline && styles.notice]}>
      <Spinner />
      {isOffline && (
        <ZorvanText testID="offline_notice" textType={TextType.BodyBold} style={styles.reason}>
          {t('common.noInternetConnectionTitle')}
        </ZorvanText>
      )}
    </View>
  );
}
