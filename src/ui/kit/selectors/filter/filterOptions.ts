import { mw } from '../../../../core/mw';
import { t } from '../../../../i18n/i18n';
import type { TextKey } from '../../../../i18n/textKeys';
import { VodFilter } from '../../../../model/catalog/ContentFilter';
import { DownloadsFilter } from '../../../../model/downloads/downloadTypes';
import { RecordingsFilter } from '../../../../model/recordings/recordingTypes';
import type { PickerOption } from '../picker/optionPickerProps';

export interface FilterOption<Filter> extends PickerOption {
  readonly filter: Filter;
}

function optionOf<Filter extends string>(filter: Filter, labelKey: TextKey): FilterOption<Filter> {
  return { key: filter, label: t(labelKey), filter };
}

export function createVodFilterOptions(): FilterOption<VodFilter>[] {
  return [
    optionOf(VodFilter.Seen, 'filter.seen'),
    optionOf(VodFilter.NotSeen, 'filter.notSeen'),
    optionOf(VodFilter.All, 'filter.all'),
  ];
}

export function createDownloadFilterOptions(): FilterOption<DownloadsFilter>[] {
  return [
    optionOf(DownloadsFilter.All, 'filter.all'),
    optionOf(DownloadsFilter.Completed, 'filter.download.completed'),
    optionOf(DownloadsFilter.Failed, 'filter.download.failed'),
  ];
}

/** None where recordings can't be kept from expiring. */
export function createRecordingsFilterOptions(): FilterOption<RecordingsFilter>[] {
  if (!mw.configuration.isKeepFromExpiringEnabled) return [];
  return [
    optionOf(RecordingsFilter.All, 'filter.all'),
    optionOf(RecordingsFilter.ExpiringSoon, 'filter.expiringSoon'),
    optionOf(RecordingsFilter.NeverExpiring, 'filter.neverExpiring'),
  ];
}
