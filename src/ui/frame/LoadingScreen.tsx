import { useEffect, useState } from 'react';
import { SECOND_MS } from '../../core/time';
import { startTimer } from '../../core/timers';
import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../foundation/dimensions';
import { View } from '../foundation/elements/View';
import { getValue } from '../foundation/getValue';
import { createStyles, defaultStyles } from '../foundation/theme/createStyles';
import { ActionRow } from '../kit/modal/ActionRow';
import { Spinner } from '../kit/Spinner';
import { ZorvanText } from '../kit/text/ZorvanText';
import { Logo } from './brand/Logo';
import { useReloadAction } from './useReloadAction';

/** A server that doesn't answer is given up only after a minute or more, and a silent spinner would look stuck. */
const SLOW_AFTER_MS = 8 * SECOND_MS;

// The sizes of the first page in index.html, so that one can replace the other unnoticed.
const logoHeight = getValue({ defaultValue: 108, mobile: 44 });
const spinnerSize = getValue({ defaultValue: 54, mobile: 28 });

const { margins, icon } = dimensions;

const styles = createStyles({
  // Hangs below the logo, which stays where it is.
  slow: { position: 'absolute', top: '50%', maxWidth: '80%', marginTop: logoHeight / 2 + margins.xxLarge },
  slowLine: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  slowText: { flexShrink: 1, marginStart: margins.large },
  spinner: { position: 'absolute', bottom: '12%' },
});

/** The time that the first page of index.html has been there counts too. */
export function getPatienceMs(): number {
  return document.getElementById('splash') ? Math.max(0, SLOW_AFTER_MS - performance.now()) : SLOW_AFTER_MS;
}

export function LoadingScreen() {
  const { t } = useTranslation();
  const reload = useReloadAction();
  const [isSlow, setIsSlow] = useState(false);
  useEffect(
    () =>
      startTimer(getPatienceMs(), () => {
        removeSplash();
        setIsSlow(true);
      }),
    [],
  );

  return (
    <View testID="screen_loading" style={defaultStyles.view}>
      <Logo height={logoHeight} />
      {isSlow ? (
        <View role="status" style={styles.slow}>
          <View style={styles.slowLine}>
            <Spinner size={icon.small} />
            <ZorvanText style={styles.slowText}>{t('loadingScreen.slow')}</ZorvanText>
          </View>
          <ActionRow actions={[reload]} />
        </View>
      ) : (
        <View style={styles.spinner}>
          <Spinner size={spinnerSize} />
        </View>
      )}
    </View>
  );
}

/** Takes away the first page, which index.html shows above the application. */
export function removeSplash(): void {
  document.getElementById('splash')?.remove();
}
