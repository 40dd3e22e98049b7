import { useLayoutEffect, useRef } from 'react';
import { humanCaseToSnakeCase } from '../../core/snakeCase';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen, isDesktopBrowser } from '../../platform/flags';
import { getScrollBehavior } from '../../ui/foundation/animation/browserMotion';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useRtl } from '../../ui/foundation/hooks/useRtl';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { ButtonSize, ZorvanButtonTheme } from '../../ui/kit/buttons/ZorvanButtonTheme';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import { IconType } from '../../ui/kit/icon/IconType';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import type { SearchSession } from './useSearchSession';

const { icon, inputs, margins } = dimensions;

const styles = createStyles({
  history: { marginTop: margins.large },
  titleRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginBottom: margins.small,
  },
  /** The filter's button included. */
  asWideAsField: { width: inputs.width.search + icon.large + margins.large, alignSelf: 'center' },
  title: { marginEnd: margins.large },
  phrases: {
    flexDirection: 'row',
    flexShrink: 1,
    // A finger moves them sideways, as the focus does on a big screen. A mouse has the arrows.
    overflowX: isBigScreen ? 'hidden' : 'auto',
    scrollbarWidth: 'none',
    // Or it would cut off what a thumb may hit around a button.
    ...(!isBigScreen && { marginVertical: -margins.medium, paddingVertical: margins.medium }),
  },
  phrase: { maxWidth: isBigScreen ? 480 : 320, marginEnd: margins.small },
  arrow: { marginEnd: margins.small },
});

/** What was looked for lately. One press looks for it again. */
export function SearchHistory({ history, choosePhrase, forgetHistory }: SearchSession) {
  const { t } = useTranslation();
  const isRtl = useRtl();
  const phrases = useRef<HTMLElement>(null);
  const firstIndex = useRef(0);
  const showFrom = (index: number, isAnimated = true) => {
    const buttons = [...(phrases.current?.children ?? [])].filter((button) => button instanceof HTMLElement);
    firstIndex.current = Math.max(0, Math.min(index, buttons.length - 1));
    const [first, next] = [buttons[0], buttons[firstIndex.current]];
    if (!first || !next) return;
    const startOf = (button: HTMLElement) => button.offsetLeft + (isRtl ? button.offsetWidth : 0);
    phrases.current?.scrollTo({ left: startOf(next) - startOf(first), behavior: getScrollBehavior(isAnimated) });
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: the newest phrase stands first
  useLayoutEffect(() => showFrom(0, false), [history]);
  if (history.length === 0) return null;
  const showNext = () => showFrom(firstIndex.current + 1);
  const arrows = [
    { testID: 'arrow_left', type: IconType.ArrowLeft, text: t('common.previous'), onPress: () => showFrom(0) },
    { testID: 'arrow_right', type: IconType.ArrowRight, text: t('common.next'), onPress: showNext },
  ];
  const title = (
    <ZorvanText textType={TextType.SearchHistoryHeadline} style={styles.title}>
      {t('search.history')}
    </ZorvanText>
  );
  const list = (
    <View ref={phrases} testID="search_history" style={styles.phrases}>
      {history.map((phrase) => (
        <ZorvanButton
          key={phrase}
          testID={`button_search_history_${humanCaseToSnakeCase(phrase)}`}
          text={phrase}
          size={ButtonSize.S}
          theme={isBigScreen ? ZorvanButtonTheme.Primary : ZorvanButtonTheme.Secondary}
          style={styles.phrase}
          onPress={() => choosePhrase(phrase)}
        />
      ))}
    </View>
  );
  const clear = (
    <ZorvanButton
      testID="clear"
      theme={ZorvanButtonTheme.Icon}
      icon={{ type: IconType.ClearSearch }}
      text={t('search.clearHistory')}
      onPress={forgetHistory}
    />
  );
  if (!isBigScreen) {
    return (
      <View style={styles.history}>
        <View style={styles.titleRow}>
          {title}
          {clear}
        </View>
        {list}
      </View>
    );
  }
  return (
    // The button that clears it may well lie nearer to the middle of the field.
    <FocusParent
      debugName="SearchHistory"
      enterStrategy="topLeft"
      rememberLastFocused
      style={[defaultStyles.row, styles.history, styles.asWideAsField]}
    >
      {title}
      {list}
      {isDesktopBrowser &&
        arrows.map(({ type, ...arrow }) => (
          <ZorvanButton key={type} {...arrow} theme={ZorvanButtonTheme.Icon} icon={{ type }} style={styles.arrow} />
        ))}
      {clear}
    </FocusParent>
  );
}
