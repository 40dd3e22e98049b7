import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen } from '../../platform/flags';
import { ListRoom } from './ListRoom';
import { RecordingsGrid } from './RecordingsGrid';
import { RecordingsList } from './RecordingsList';
import { SelectionContext } from './RecordingTile';
import type { RecordingsViewProps } from './recordingsView';

const Form = isBigScreen ? RecordingsGrid : RecordingsList;

/** Fills the room that is left on its screen. */
export function Recordings(props: RecordingsViewProps) {
  const { t } = useTranslation();
  return (
    <SelectionContext value={props.selection}>
      <ListRoom
        emptyMessage={props.isEmpty ? t('recordings.emptyFolderMessage') : undefined}
        isWaiting={props.recordings.length === 0}
        renderList={(size) => <Form {...props} {...size} />}
      />
    </SelectionContext>
  );
}
