import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { useRtl } from '../../foundation/hooks/useRtl';
import { Logo } from '../brand/Logo';
import { OperatorPicture } from './OperatorPicture';

const size = dimensions.logo.default;

/** The one that the operator gave to the menu, or else the brand's own. */
export function MenuLogo({ url }: { readonly url: string }) {
  // Whatever its shape, it begins where the page does.
  const style = { ...size, objectFit: 'contain', objectPosition: useRtl() ? 'right' : 'left' } as const;
  const brand = <Logo height={size.height} />;
  return <View testID="logo">{url ? <OperatorPicture url={url} style={style} fallback={brand} /> : brand}</View>;
}
