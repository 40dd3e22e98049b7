import { useTranslation } from '../../../../i18n/useTranslation';
import { SearchFilterKey } from '../../../../model/catalog/search';
import { OptionsPopup } from '../picker/OptionsPopup';
import { SearchFilterOptionsKeys } from './searchFilterOptions';

export interface SearchFilterSelectGrossoProps {
  readonly modalVisible: boolean;
  readonly searchField?: SearchFilterKey;
  /** Cancel or Back. It is not called after a choice. */
  readonly onModalClosed: () => void;
  readonly onModalApply: (key: SearchFilterKey) => void;
}

/** The popup of the fields in which a search can look. The owner hides it. */
export function SearchFilterSelectGrosso({
  searchField = SearchFilterKey.All,
  ...props
}: SearchFilterSelectGrossoProps) {
  const { t } = useTranslation();
  return (
    <OptionsPopup
      visible={props.modalVisible}
      title={t('filter.filter')}
      options={Object.values(SearchFilterKey).map((key) => ({ key, label: t(SearchFilterOptionsKeys[key]) }))}
      selectedKey={searchField}
      columnCount={2}
      onChoice={props.onModalApply}
      onClose={props.onModalClosed}
    />
  );
}
