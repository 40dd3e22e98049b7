import { mw } from '../../../../core/mw';
import { useTranslation } from '../../../../i18n/useTranslation';
import { SortVodBy } from '../../../../model/catalog/sorting';
import type { SortOrderSelectProps } from './SortOrderSelect';
import { SortOrderSelect } from './SortOrderSelect';
import { createVodSortOptions } from './sortOptions';

export interface VodSortOrderSelectProps extends Omit<SortOrderSelectProps<SortVodBy>, 'options'> {
  readonly supportedSortOptions: readonly SortVodBy[];
}

export function VodSortOrderSelect({ supportedSortOptions, ...props }: VodSortOrderSelectProps) {
  const { t } = useTranslation();
  const options = supportedSortOptions
    .filter((type) => type !== SortVodBy.Relevance || mw.configuration.enabledRelevanceSorting)
    .flatMap((type) => createVodSortOptions(type, t));
  return <SortOrderSelect {...props} options={options} />;
}
