import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LibraryFramePiccolo } from '../LibraryFramePiccolo';
import { useDownloadsSection } from './useDownloadsSection';

const styles = createStyles({ inPlaceOfTabs: { height: dimensions.screen.header.height / 2 } });

/** The library where nothing can be recorded. */
export function DownloadsScreen() {
  const { t } = useTranslation();
  const { content, popups, ...selection } = useDownloadsSection(true);
  return (
    <LibraryFramePiccolo {...selection} testID="screen_library" title={t('download.downloadSection')}>
      <View style={styles.inPlaceOfTabs} />
      {content}
      {popups}
    </LibraryFramePiccolo>
  );
}
