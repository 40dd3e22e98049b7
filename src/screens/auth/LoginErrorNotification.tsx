import { useEffect, useRef } from 'react';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { getValue } from '../../ui/foundation/getValue';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

const { margins, radius, icon } = dimensions;

const stylesUpdater = new StylesUpdater(({ errorPopup }) =>
  createStyles({
    // Keeps its height while empty, so that the form doesn't jump.
    strip: {
      minHeight: getValue({ defaultValue: 140, mobile: 80 }),
      paddingTop: margins.xLarge,
      paddingBottom: margins.medium,
    },
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: margins.large,
      paddingVertical: margins.medium + margins.xsmall,
      borderRadius: radius.xLarge,
      backgroundColor: errorPopup.background,
    },
    text: { flex: 1, marginStart: margins.medium, color: errorPopup.text },
  }),
);

export function LoginErrorNotification({ message }: { readonly message: string }) {
  const styles = useStyles(stylesUpdater);
  const strip = useRef<HTMLElement>(null);

  // On a phone held sideways the strip lies below the edge of the screen.
  useEffect(() => {
    if (message !== '') strip.current?.scrollIntoView({ block: 'nearest' });
  }, [message]);

  return (
    <View ref={strip} role="alert" style={styles.strip}>
      {message !== '' && (
        <View testID="login_error" style={styles.box}>
          <Icon type={IconType.WarningCircle} size={icon.small} color={styles.text.color} />
          <ZorvanText textType={TextType.InputLabel} style={styles.text}>
            {message}
          </ZorvanText>
        </View>
      )}
    </View>
  );
}
