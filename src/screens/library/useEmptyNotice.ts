import { useTranslation } from '../../i18n/useTranslation';
import { RecordingsFilter } from '../../model/recordings/recordingTypes';
import { openGuide } from '../../ui/frame/navigation/destinations';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { IconType } from '../../ui/kit/icon/IconType';
import type { ListNoticeContent } from '../browse/collection/ListNotice';

/** Of a list of recordings. A filter may hide all that there are. */
export function useEmptyNotice(filter: RecordingsFilter, changeFilter: (next: RecordingsFilter) => void) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const showAll = () => changeFilter(RecordingsFilter.All);
  const notice: ListNoticeContent = {
    icon: IconType.PvrSidebar,
    title: t('recordings.emptyFolderMessage'),
    ...(filter === RecordingsFilter.All
      ? {
          message: t('recordings.emptyHint'),
          action: { text: t('zapper.tvGuide'), testID: 'button_open_guide', onPress: () => openGuide(navigation) },
        }
      : { action: { text: t('common.showAll'), testID: 'button_show_all', onPress: showAll } }),
  };
  return notice;
}
