import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { IconType } from '../../ui/kit/icon/IconType';
import { Spinner } from '../../ui/kit/Spinner';
import { ListNotice } from '../browse/collection/ListNotice';
import type { SearchState } from './Search';
import { hasSearched } from './Search';

const styles = createStyles({ spinner: { alignItems: 'center', marginTop: dimensions.margins.xxxxLarge } });

interface SearchNoticeProps {
  readonly state: SearchState;
  readonly hasResults: boolean;
  readonly onRetry: () => void;
  /** Not where the viewer may be typing. */
  readonly takesFocus?: boolean;
}

/** Stands where the results would: they are on their way, there are none, or they can't be had. */
export function SearchNotice({ state, hasResults, onRetry, takesFocus }: SearchNoticeProps) {
  const { t } = useTranslation();
  const { phrase, pending, failed } = state;
  if (hasResults || !hasSearched(state)) return null;
  if (pending.size > 0) {
    return (
      <View testID="activity_indicator" style={styles.spinner}>
        <Spinner />
      </View>
    );
  }
  const notice =
    failed.size > 0
      ? {
          icon: IconType.WarningCircle,
          title: t('search.failed.title'),
          message: t('search.failed.message'),
          action: { text: t('common.tryAgain'), testID: 'button_retry', onPress: onRetry },
          takesFocus,
        }
      : {
          icon: IconType.Search,
          title: t('search.nothingFound.title', { searchText: phrase }),
          message: t('search.nothingFound.message'),
        };
  return <ListNotice testID="search_notice" {...notice} />;
}
