import { mw } from '../../core/mw';
import type { Translate } from '../../i18n/i18n';
import type { TextKey } from '../../i18n/textKeys';
import { SortRecordingsBy } from '../../model/recordings/recordingTypes';
import { isBigScreen } from '../../platform/flags';
import type { SortOption } from '../../ui/kit/selectors/sort/sortOptions';
import { createOption } from '../../ui/kit/selectors/sort/sortOptions';
import { LibrarySection } from './LibrarySection';

type Option = SortOption<SortRecordingsBy>;

/** On big screens the ascending orders fill the first line of the picker, and the descending ones the second. */
export function sortOptionsRecordingFactory(t: Translate, section: LibrarySection): readonly Option[] {
  const inBothWays = (
    type: SortRecordingsBy,
    label: TextKey,
    up: TextKey,
    down: TextKey,
  ): readonly [Option, Option] => [
    createOption({ type, ascending: true }, t(label), t(up)),
    createOption({ type, ascending: false }, t(label), t(down)),
  ];
  const [createdUp, createdDown] = inBothWays(
    SortRecordingsBy.Create,
    'sorting.create',
    'sorting.firstAdded',
    'sorting.lastAdded',
  );
  const [titleUp, titleDown] = inBothWays(SortRecordingsBy.Name, 'sorting.title', 'sorting.a-z', 'sorting.z-a');
  const [airedUp, airedDown] = inBothWays(
    SortRecordingsBy.Start,
    'sorting.aired',
    'sorting.oldestFirst',
    'sorting.newestFirst',
  );
  const bySoonest = createOption({ type: SortRecordingsBy.Start, ascending: true }, t('sorting.default'));
  const isPlanned = section === LibrarySection.Planned;

  if (!isBigScreen) {
    const others = [createdUp, createdDown, titleUp, titleDown];
    return isPlanned ? [bySoonest, ...others] : [airedUp, airedDown, ...others];
  }
  if (mw.configuration.recordingsByNameAndExpiry) {
    const [expiryUp, expiryDown] = inBothWays(
      SortRecordingsBy.ExpiryDate,
      'sorting.expiryDate',
      'sorting.expiresFirst',
      'sorting.expiresLast',
    );
    const isExpiryKnown = !isPlanned && Boolean(mw.customer.retentionWindow);
    return isExpiryKnown
      ? [titleUp, createdUp, expiryUp, titleDown, createdDown, expiryDown]
      : [titleUp, createdUp, titleDown, createdDown];
  }
  return isPlanned
    ? [createdUp, titleUp, bySoonest, createdDown, titleDown]
    : [airedUp, createdUp, titleUp, airedDown, createdDown, titleDown];
}
