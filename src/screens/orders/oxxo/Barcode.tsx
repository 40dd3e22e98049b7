import { useMemo } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { encodeBars } from './encodeBars';

const { margins } = dimensions;

const HEIGHT = size(130, 80);
const MODULE_WIDTH = size(4, 2);
/** In modules. Without the white on both sides a reader doesn't find the bars. */
const QUIET_ZONE = 10;

const stylesUpdater = new LaterStylesUpdater(({ barcode }) =>
  createStyles({
    frame: {
      maxWidth: '100%',
      alignItems: 'center',
      paddingVertical: margins.large,
      borderWidth: 3,
      borderColor: barcode.border,
      backgroundColor: 'white',
    },
    number: { color: 'black', marginTop: margins.small, textAlign: 'center' },
  }),
);

/** With the code as text below, which can be typed in where no bars can be read or drawn. */
export function Barcode({ code }: { readonly code: string }) {
  const styles = useStyles(stylesUpdater);
  const bars = useMemo(() => encodeBars(code), [code]);
  return (
    <View style={styles.frame} testID="barcode">
      {bars && (
        <svg
          aria-hidden="true"
          width={(bars.width + 2 * QUIET_ZONE) * MODULE_WIDTH}
          height={HEIGHT}
          viewBox={`${-QUIET_ZONE} 0 ${bars.width + 2 * QUIET_ZONE} 1`}
          preserveAspectRatio="none"
          style={{ maxWidth: '100%' }}
        >
          <path d={bars.path} fill="black" />
        </svg>
      )}
      <ZorvanText textType={TextType.Callout} style={styles.number}>
        {code}
      </ZorvanText>
    </View>
  );
}
