import { useTranslation } from '../../i18n/useTranslation';
import type { SortRecordingsBy } from '../../model/recordings/recordingTypes';
import type { SortOrderSelectProps } from '../../ui/kit/selectors/sort/SortOrderSelect';
import { SortOrderSelect } from '../../ui/kit/selectors/sort/SortOrderSelect';
import type { LibrarySection } from './LibrarySection';
import { sortOptionsRecordingFactory } from './sortOptionsRecordingFactory';

interface RecordingsSortOrderSelectProps
  extends Omit<SortOrderSelectProps<SortRecordingsBy>, 'options' | 'columnCount'> {
  readonly librarySection: LibrarySection;
}

export function RecordingsSortOrderSelect({ librarySection, ...props }: RecordingsSortOrderSelectProps) {
  const { t } = useTranslation();
  const options = sortOptionsRecordingFactory(t, librarySection);
  return <SortOrderSelect {...props} options={options} columnCount={options.length > 4 ? 3 : 2} />;
}
