import { useEffect, useRef } from 'react';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

const { margins, radius, icon } = dimensions;

const stylesUpdater = new StylesUpdater(({ errorPopup }) =>
  createStyles({
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: margins.large,
      paddingVertical: margins.medium,
      borderRadius: radius.large,
      backgroundColor: errorPopup.background,
    },
    text: { flex: 1, marginStart: margins.medium, color: errorPopup.text },
  }),
);

export function LoginErrorNotification({ message }: { readonly message: string }) {
  const styles = useStyles(stylesUpdater);
  const box = useRef<HTMLElement>(null);

  // The field that takes the focus may have scrolled it out of a low screen.
  useEffect(() => {
    if (message !== '') box.current?.scrollIntoView({ block: 'nearest' });
  }, [message]);

  return (
    <View ref={box} testID="login_error" style={styles.box}>
      <Icon type={IconType.WarningCircle} size={icon.small} color={styles.text.color} />
      <ZorvanText textType={TextType.InputLabel} style={styles.text}>
        {message}
      </ZorvanText>
    </View>
  );
}
