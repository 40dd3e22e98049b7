import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { Spinner } from '../../../ui/kit/Spinner';
import { zorvanLazy } from '../../../ui/kit/zorvanLazy';

const QUIET_ZONE_RATIO = 0.1;
const ICON_RATIO = 0.4;

const QRCode = zorvanLazy(async () => (await import('./QRCode')).QRCode, <Spinner />);

const stylesUpdater = new StylesUpdater(({ externalLogin }) =>
  createStyles({
    square: {
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: dimensions.radius.xLarge,
      backgroundColor: externalLogin.qrCodePlaceholder,
    },
  }),
);

interface QRCodeWithPlaceholderProps {
  readonly url?: string;
  readonly size: number;
}

export function QRCodeWithPlaceholder({ url, size }: QRCodeWithPlaceholderProps) {
  const styles = useStyles(stylesUpdater);
  const quietZone = Math.floor(size * QUIET_ZONE_RATIO);
  return (
    <View style={[styles.square, { width: size, height: size }]}>
      {url ? (
        <QRCode url={url} size={size - 2 * quietZone} quietZone={quietZone} />
      ) : (
        <Icon type={IconType.Refresh} size={Math.floor(size * ICON_RATIO)} />
      )}
    </View>
  );
}
