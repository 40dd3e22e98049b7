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
import { useReloadAction } from './useReloadAction';

/** A server that doesn't answer is given up only after a minute or more, and a silent spinner would look stuck. */
const SLOW_AFTER_MS = 8 * SECOND_MS;

// That of the first page in index.html, so that one can replace the other unnoticed.
const spinnerSize = getValue({ defaultValue: 54, mobile: 28 });

const { margins } = dimensions;

const styles = createStyles({
  // Hangs below the spinner, which stays where it is.
  slow: { position: 'absolute', top: '50%', maxWidth: '80%', marginTop: spinnerSize / 2 + margins.xxLarge },
  slowText: { textAlign: 'center', textWrap: 'balance' },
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
      <Spinner size={spinnerSize} />
      {isSlow && (
        <View role="status" style={styles.slow}>
          <ZorvanText style={styles.slowText}>{t('loadingScreen.slow')}</ZorvanText>
          <ActionRow actions={[reload]} />
        </View>
      )}
    </View>
  );
}

/** Takes away the first page, which index.html shows above the application. */
export function removeSplash(): void {
  document.getElementById('splash')?.remove();
}
