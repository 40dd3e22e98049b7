import { humanCaseToSnakeCase } from '../../core/snakeCase';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { ButtonSize, ZorvanButtonTheme } from '../../ui/kit/buttons/ZorvanButtonTheme';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import { IconType } from '../../ui/kit/icon/IconType';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import type { SearchSession } from './useSearchSession';

const { margins } = dimensions;

const styles = createStyles({
  history: { flexDirection: 'row', alignItems: 'center', marginTop: margins.large },
  title: { marginEnd: margins.large },
  phrases: {
    flexDirection: 'row',
    flexShrink: 1,
    // A finger moves them sideways; on a big screen five have room.
    overflowX: isBigScreen ? 'hidden' : 'auto',
    scrollbarWidth: 'none',
  },
  phrase: { maxWidth: 320, marginEnd: margins.small },
});

/** What was looked for lately. One press looks for it again. */
export function SearchHistory({ history, choosePhrase, forgetHistory }: SearchSession) {
  const { t } = useTranslation();
  if (history.length === 0) return null;
  return (
    // The button that clears it may well lie nearer to the middle of the field.
    <FocusParent debugName="SearchHistory" enterStrategy="topLeft" rememberLastFocused style={styles.history}>
      {isBigScreen && (
        <ZorvanText textType={TextType.SearchHistoryHeadline} style={styles.title}>
          {t('search.history')}
        </ZorvanText>
      )}
      <View testID="search_history" style={styles.phrases}>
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
      <ZorvanButton
        testID="clear"
        theme={ZorvanButtonTheme.Icon}
        icon={{ type: IconType.ClearSearch }}
        text={t('search.clearHistory')}
        onPress={forgetHistory}
      />
    </FocusParent>
  );
}
