import { View } from '../../foundation/elements/View';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { buttonStylesUpdater } from './buttonStyles';

export interface ButtonGradient {
  readonly start: string;
  readonly stop: string;
}

export function QuaternaryGradient({ gradient }: { readonly gradient?: ButtonGradient }) {
  const styles = useStyles(buttonStylesUpdater);
  const { start, stop } = gradient ?? { start: styles.gradientStart, stop: styles.gradientStop };
  const fill = { backgroundImage: `linear-gradient(to bottom right, ${start}, ${stop})` };
  return <View style={{ ...styles.quaternaryFocusedGradient, ...fill }} />;
}
