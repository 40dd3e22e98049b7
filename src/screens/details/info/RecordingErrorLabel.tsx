import { useTranslation } from '../../../i18n/useTranslation';
import type { RecordingObject } from '../../../model/recordings/RecordingObject';
import { RecordingErrorCode, RecordingStatus } from '../../../model/recordings/recordingTypes';
import { dimensions } from '../../../ui/foundation/dimensions';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const { margins, radius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ label }) =>
  createStyles({
    label: {
      alignSelf: 'flex-start',
      marginTop: margins.medium,
      paddingHorizontal: margins.medium,
      borderRadius: radius.small,
      backgroundColor: label.error.background,
      color: label.error.text,
    },
  }),
);

/** Of all reasons for a failure, the one that the viewer can do something about. */
export function RecordingErrorLabel({ recording }: { readonly recording?: RecordingObject }) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const isQuotaExceeded =
    recording?.status === RecordingStatus.Failed && recording.errorCode === RecordingErrorCode.QuotaExceeded;
  if (!isQuotaExceeded) return null;
  return (
    <ZorvanText textType={TextType.Callout} style={styles.label} testID="recording_error">
      {t('mediaDetails.recordingError.quotaExceeded')}
    </ZorvanText>
  );
}
