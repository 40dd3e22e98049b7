import { useTranslation } from '../../../i18n/useTranslation';
import { LibraryFramePiccolo } from '../LibraryFramePiccolo';
import { useDownloadsSection } from './useDownloadsSection';

/** The library where nothing can be recorded. */
export function DownloadsScreen() {
  const { t } = useTranslation();
  const { content, popups, ...selection } = useDownloadsSection(true);
  return (
    <LibraryFramePiccolo {...selection} testID="screen_library" title={t('download.downloadSection')}>
      {content}
      {popups}
    </LibraryFramePiccolo>
  );
}
