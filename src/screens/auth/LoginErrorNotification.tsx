import { useEffect, useRef } from 'react';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { size } from '../../ui/foundation/scales';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

const { margins, radius, inputs } = dimensions;

const stylesUpdater = new StylesUpdater(({ errorPopup }) =>
  createStyles({
    // As high without a message, so that nothing moves when one comes.
    strip: {
      width: '100%',
      maxWidth: inputs.width.login,
      minHeight: size(140, 100),
      justifyContent: 'center',
      pointerEvents: 'none',
    },
    box: {
      paddingHorizontal: margins.large,
      paddingVertical: margins.medium,
      borderRadius: radius.large,
      backgroundColor: errorPopup.background,
    },
    text: { color: errorPopup.text, textAlign: 'center' },
  }),
);

export function LoginErrorNotification({ message }: { readonly message: string }) {
  const styles = useStyles(stylesUpdater);
  const strip = useRef<HTMLElement>(null);

  // The field that takes the focus may have scrolled it out of a low screen.
  useEffect(() => {
    if (message !== '') strip.current?.scrollIntoView({ block: 'nearest' });
  }, [message]);

  return (
    // There before the message, or a screen reader wouldn't notice that one.
    <View ref={strip} role="alert" style={styles.strip}>
      {message && (
        <View testID="login_error" style={styles.box}>
          <ZorvanText textType={TextType.InputLabel} style={styles.text}>
            {message}
          </ZorvanText>
        </View>
      )}
    </View>
  );
}
