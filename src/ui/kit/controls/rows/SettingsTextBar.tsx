import { isBigScreen } from '../../../../platform/flags';
import type { StyleProp } from '../../../foundation/elements/style';
import { TextType } from '../../../foundation/text/TextType';
import { createStyles } from '../../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../foundation/theme/StylesUpdater';
import { ZorvanText } from '../../text/ZorvanText';

interface Props {
  readonly text: string;
  readonly style?: StyleProp;
}

const stylesUpdater = new LaterStylesUpdater(({ settingsScreen }) =>
  createStyles({ text: { color: settingsScreen.settingsTextBar.text, ...(!isBigScreen && { textAlign: 'center' }) } }),
);

/** The line above a page of settings. It is no button, and looks like none. */
export function SettingsTextBar({ text, style }: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <ZorvanText testID="bar_text" textType={TextType.SettingsSubhead} style={[styles.text, style]}>
      {text}
    </ZorvanText>
  );
}
