import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Logo } from '../../packages/brand/Logo';
import { SECOND_MS } from '../core/time';
import { startTimer } from '../core/timers';
import { useTranslation } from '../i18n/useTranslation';
import { getValue } from '../ui/foundation/getValue';
import { createStyles, defaultStyles } from '../ui/foundation/theme/createStyles';
import { Spinner } from '../ui/kit/Spinner';
import { ZorvanText } from '../ui/kit/ZorvanText';

/** A server that doesn't answer is given up only after a minute, and a silent spinner would look stuck. */
const SLOW_AFTER_MS = 8 * SECOND_MS;

// The sizes of the first page in index.html, so that one can replace the other unnoticed.
const logoHeight = getValue({ defaultValue: 108, mobile: 44 });
const spinnerSize = getValue({ defaultValue: 54, mobile: 28 });

const styles = createStyles({
  slow: { position: 'absolute', bottom: '22%', maxWidth: '80%', textAlign: 'center' },
  spinner: { position: 'absolute', bottom: '12%' },
});

export function LoadingScreen() {
  const { t } = useTranslation();
  const [isSlow, setIsSlow] = useState(false);
  useEffect(
    () =>
      startTimer(SLOW_AFTER_MS, () => {
        removeSplash();
        setIsSlow(true);
      }),
    [],
  );

  return (
    <View testID="screen_loading" style={defaultStyles.view}>
      <Logo height={logoHeight} />
      {isSlow && <ZorvanText style={styles.slow}>{t('loadingScreen.slow')}</ZorvanText>}
      <View style={styles.spinner}>
        <Spinner size={spinnerSize} />
      </View>
    </View>
  );
}

/** Takes away the first page, which index.html shows above the application. */
export function removeSplash(): void {
  document.getElementById('splash')?.remove();
}
