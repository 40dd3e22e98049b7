import { useRef, useState } from 'react';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { BackButton } from '../../kit/buttons/BackButton';
import { BigScreenBackButtonPosition, BigScreenTitlePosition } from '../../kit/buttons/headerPositions';
import type { InteractiveHandle } from '../../kit/Interactive';
import { useBackPressCapture } from '../../kit/input/useBackPressCapture';
import { ZorvanText } from '../../kit/text/ZorvanText';
import type { BigScreenHeaderProps } from './screenProps';

const { margins, screen, buttons } = dimensions;

const stylesUpdater = new StylesUpdater(({ screenHeader }) =>
  createStyles({
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      // In the place of the top menu's bar.
      height: buttons.standard,
      marginTop: screen.container.paddingTop,
      paddingHorizontal: screen.container.paddingHorizontal,
    },
    centred: { justifyContent: 'center' },
    button: { position: 'relative', top: 0, start: 0, marginEnd: margins.xLarge },
    atEdge: { position: 'absolute', top: 'auto', start: screen.container.paddingHorizontal },
    title: { flexShrink: 1, color: screenHeader.title },
    rightContent: { marginStart: 'auto' },
  }),
);

/** The title of a big screen, with a way back beside it or at the edge. */
export function BigScreenHeader({
  title = '',
  upperCase,
  titlePosition = BigScreenTitlePosition.Left,
  showBackButton = false,
  backButtonPosition = BigScreenBackButtonPosition.Default,
  onBackButtonPress,
  isBackButtonMouseOnly,
  style,
  focusBackButtonOnAppear = false,
  handleBackToFocusBackButton = false,
  rightContent,
}: BigScreenHeaderProps) {
  const styles = useStyles(stylesUpdater);
  const button = useRef<InteractiveHandle>(null);
  const [isButtonFocused, setIsButtonFocused] = useState(false);
  useBackPressCapture(({ isByKey }) => {
    if (!isByKey || isButtonFocused) return false;
    button.current?.forceFocus();
    return true;
  }, showBackButton && handleBackToFocusBackButton);
  const isAtEdge = backButtonPosition === BigScreenBackButtonPosition.Left;
  return (
    <View
      testID="screen_header"
      style={[styles.header, titlePosition === BigScreenTitlePosition.Center && styles.centred, style]}
    >
      {showBackButton && (
        <BackButton
          ref={button}
          mouseOnly={isBackButtonMouseOnly}
          hasTVPreferredFocus={focusBackButtonOnAppear}
          onFocus={() => setIsButtonFocused(true)}
          onBlur={() => setIsButtonFocused(false)}
          onPress={
            onBackButtonPress &&
            (() => {
              onBackButtonPress();
              return true;
            })
          }
          style={[styles.button, isAtEdge && titlePosition === BigScreenTitlePosition.Center && styles.atEdge]}
        />
      )}
      <ZorvanText
        role="heading"
        aria-level={1}
        textType={TextType.Title}
        upperCase={upperCase}
        numberOfLines={1}
        style={styles.title}
      >
        {title}
      </ZorvanText>
      {rightContent && <View style={styles.rightContent}>{rightContent}</View>}
    </View>
  );
}
