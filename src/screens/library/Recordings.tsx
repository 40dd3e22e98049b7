import type { CSSProperties } from 'react';
import { useState } from 'react';
import { useLocalized } from '../../i18n/useLocalized';
import { useTranslation } from '../../i18n/useTranslation';
import type { Size } from '../../model/pictures/Picture';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { TextType } from '../../ui/foundation/text/TextType';
import { transparent } from '../../ui/foundation/theme/color';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { constColors } from '../../ui/foundation/theme/palette';
import { Spinner } from '../../ui/kit/Spinner';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { useBrowseTheme } from '../browse/browseTheme';
import { NowContext, useBeat } from '../browse/now';
import { RecordingsGrid } from './RecordingsGrid';
import { RecordingsList } from './RecordingsList';
import { SelectionContext } from './RecordingTile';
import type { RecordingsViewProps } from './recordingsView';

const styles = createStyles({
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: dimensions.margins.xxLarge },
  messageText: { color: transparent(constColors.white, dimensions.opacity.xlow), textAlign: 'center' },
});

const fill: CSSProperties = { display: 'flex', flex: 1, flexDirection: 'column', minHeight: 0 };

const Form = isBigScreen ? RecordingsGrid : RecordingsList;

/** Fills the room that is left on its screen. */
export function Recordings(props: RecordingsViewProps) {
  const [size, setSize] = useState<Size>();
  const theme = useBrowseTheme();
  const beat = useBeat();
  if (props.isEmpty) return <NoRecordings />;
  // Big screens have placeholders.
  if (props.recordings.length === 0 && !isBigScreen) {
    return (
      <View style={styles.message}>
        <Spinner />
      </View>
    );
  }
  return (
    <SelectionContext value={props.selection}>
      <View style={defaultStyles.flex1} onLayout={setSize}>
        <NowContext value={beat}>
          <div style={{ ...theme, ...fill }}>{size && <Form {...props} width={size.width} height={size.height} />}</div>
        </NowContext>
      </View>
    </SelectionContext>
  );
}

function NoRecordings() {
  const { t } = useTranslation();
  const { toUpperCase } = useLocalized();
  const message = t('recordings.emptyFolderMessage');
  return (
    <View style={styles.message}>
      <ZorvanText textType={TextType.EmptyPVRMessage} style={styles.messageText}>
        {isBigScreen ? toUpperCase(message) : message}
      </ZorvanText>
    </View>
  );
}
