/*
 * Draws a label between two horizontal lines, in the colours of the theme.
 */
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { getValue } from '../../ui/foundation/getValue';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

/**
 * A function of the theme, as both colours come from it. The lines share what the label leaves: in
 * a row 400 wide on a phone, a label of 40 with 18 on either side leaves (400 - 76) / 2 = 162 for
 * each. A longer label shortens them equally.
 */
const stylesUpdater = new StylesUpdater(({ externalLogin }) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      width: '100%',
      maxWidth: dimensions.inputs.width.login,
      marginTop: dimensions.margins.large,
    },
    line: { flex: 1, height: getValue({ defaultValue: 2, mobile: 1 }), backgroundColor: externalLogin.separator },
    label: {
      marginHorizontal: getValue({ defaultValue: 43, tablet: 23, mobile: 18 }),
      color: externalLogin.description,
    },
  }),
);

/** Between two ways of going on. */
export function Divider({ label }: { readonly label: string }) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.row}>
      <View style={styles.line} />
      <ZorvanText textType={TextType.Callout} style={styles.label}>
        {label}
      </ZorvanText>
      <View style={styles.line} />
    </View>
  );
}
