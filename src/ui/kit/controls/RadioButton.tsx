import type { Style, StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { size } from '../../foundation/scales';
import { LaterStylesUpdater } from '../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../foundation/theme/StylesUpdater';

export interface RadioButtonProps {
  readonly selected?: boolean;
  readonly outerWidth?: number;
  readonly innerWidth?: number;
  readonly style?: StyleProp;
  readonly styleInner?: StyleProp;
}

const colorsUpdater = new LaterStylesUpdater(({ payments }) => payments.product.radio);

const disc = (width: number, backgroundColor: string, borderWidth = 0): Style => ({
  width,
  height: width,
  borderRadius: width / 2,
  borderWidth,
  borderColor: backgroundColor,
  backgroundColor,
  alignItems: 'center',
  justifyContent: 'center',
});

/** Only the mark: the row around it takes the press. */
export function RadioButton({ selected, outerWidth = size(36, 20), style, styleInner, ...props }: RadioButtonProps) {
  const { innerWidth = Math.floor(outerWidth / 2) } = props;
  const colors = useStyles(colorsUpdater);
  return (
    <View style={[disc(outerWidth, colors.outerBackground), style]}>
      {/* Where the viewer's system chooses the colours, only its border is left. */}
      {selected && <View style={[disc(innerWidth, colors.innerBackground, innerWidth / 2), styleInner]} />}
    </View>
  );
}
