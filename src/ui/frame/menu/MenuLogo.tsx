import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { createStyles } from '../../foundation/theme/createStyles';
import { ZorvanImage } from '../../kit/images/ZorvanImage';
import { Logo } from '../brand/Logo';

const size = dimensions.logo.default;

const styles = createStyles({ picture: { ...size, objectFit: 'contain' } });

/** The one that the operator gave to the menu, or else the brand's own. */
export function MenuLogo({ url }: { readonly url: string }) {
  return (
    <View testID="logo">
      {url ? <ZorvanImage source={{ uri: url }} style={styles.picture} /> : <Logo height={size.height} />}
    </View>
  );
}
