import { useLayoutEffect, useRef } from 'react';
import { SECOND_MS } from '../../../core/time';
import { dimensions, motion } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useTimer } from '../../../ui/foundation/hooks/useTimer';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { getChannelNumber } from '../../browse/info/mediaInfo';
import { useTelevision } from '../Television';

const SHOWN_FOR_MS = 2 * SECOND_MS;

const { margins, radius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ popup, defaultColors }) =>
  createStyles({
    line: {
      position: 'absolute',
      // In line with the buttons, of which it may cover one.
      top: margins.xLarge,
      left: 0,
      right: 0,
      height: dimensions.buttons.icon,
      alignItems: 'center',
      justifyContent: 'center',
      opacity: 0,
      transitionProperty: 'opacity',
      transitionDuration: `${motion.regularMs}ms`,
      pointerEvents: 'none',
    },
    covered: { visibility: 'hidden' },
    pill: {
      paddingHorizontal: margins.xLarge,
      paddingVertical: margins.small,
      borderRadius: radius.max,
      color: defaultColors.text,
      backgroundColor: popup.background,
    },
  }),
);

/** The channel that a swipe leads to. It stands there with the swipe, long before the picture, and at no render. */
export function ZapLabel({ isCovered }: { readonly isCovered: boolean }) {
  const styles = useStyles(stylesUpdater);
  const { onChoice, currentChannel } = useTelevision();
  const shownId = useRef(currentChannel?.id);
  const line = useRef<HTMLElement>(null);
  const name = useRef<HTMLSpanElement>(null);
  const { setTimer } = useTimer();
  useLayoutEffect(
    () =>
      onChoice((channel) => {
        const { current: element } = line;
        if (!element || !name.current || channel.id === shownId.current) return;
        // That of the first channel would only repeat the details.
        const isFirst = shownId.current === undefined;
        shownId.current = channel.id;
        if (isFirst) return;
        name.current.textContent = `${getChannelNumber(channel)}  ${channel.name}`;
        element.style.opacity = '1';
        setTimer(() => {
          element.style.opacity = '';
        }, SHOWN_FOR_MS);
      }),
    [onChoice, setTimer],
  );
  return (
    <View ref={line} aria-hidden style={[styles.line, isCovered && styles.covered]}>
      <ZorvanText textType={TextType.BodyBold} style={styles.pill}>
        <span ref={name} data-testid="zap_label" />
      </ZorvanText>
    </View>
  );
}
