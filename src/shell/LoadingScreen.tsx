import { View } from 'react-native';
import { Logo } from '../../packages/brand/Logo';
import { getValue } from '../ui/foundation/getValue';
import { createStyles, defaultStyles } from '../ui/foundation/theme/createStyles';
import { Spinner } from '../ui/kit/Spinner';

// The sizes of the first page in index.html, so that one can replace the other unnoticed.
const logoHeight = getValue({ defaultValue: 108, mobile: 44 });
const spinnerSize = getValue({ defaultValue: 54, mobile: 28 });

const styles = createStyles({
  spinner: { position: 'absolute', bottom: '12%' },
});

export function LoadingScreen() {
  return (
    <View testID="screen_loading" style={defaultStyles.view}>
      <Logo height={logoHeight} />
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
