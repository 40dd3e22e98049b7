import { useTranslation } from '../../i18n/useTranslation';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { IconType } from '../../ui/kit/icon/IconType';
import { ActionRow } from '../../ui/kit/modal/ActionRow';
import { Notice } from '../../ui/kit/modal/Notice';
import { Spinner } from '../../ui/kit/Spinner';
import type { SearchState } from './Search';

const { margins, popup } = dimensions;

const styles = createStyles({
  area: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: popup.width,
    marginTop: margins.xxxxLarge,
    paddingHorizontal: margins.xxLarge,
  },
});

interface SearchNoticeProps {
  readonly state: SearchState;
  readonly hasResults: boolean;
  readonly onRetry: () => void;
}

/** Stands where the results would: they are on their way, there are none, or they can't be had. */
export function SearchNotice({ state, hasResults, onRetry }: SearchNoticeProps) {
  const { t } = useTranslation();
  const { phrase, lists, pending, failed } = state;
  if (hasResults || (!lists && pending.size === 0 && failed.size === 0)) return null;
  if (pending.size > 0) {
    return (
      <View testID="activity_indicator" style={[styles.area, { alignItems: 'center' }]}>
        <Spinner />
      </View>
    );
  }
  const retry = { text: t('common.tryAgain'), testID: 'button_retry', highlighted: true, onPress: onRetry };
  return (
    <View role="status" testID="search_notice" style={styles.area}>
      {failed.size > 0 ? (
        <Notice icon={IconType.WarningCircle} title={t('search.failed.title')} message={t('search.failed.message')}>
          <ActionRow actions={[retry]} />
        </Notice>
      ) : (
        <Notice
          icon={IconType.Search}
          title={t('search.nothingFound.title', { searchText: phrase })}
          message={t('search.nothingFound.message')}
        />
      )}
    </View>
  );
}
