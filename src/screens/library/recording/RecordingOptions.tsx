import type { ReactNode } from 'react';
import { mw } from '../../../core/mw';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { useTranslation } from '../../../i18n/useTranslation';
import { RecordOption } from '../../../model/recordings/recordingTypes';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ArrowSelector } from '../../../ui/kit/controls/ArrowSelector';
import { Checkbox } from '../../../ui/kit/controls/Checkbox';
import { Toggle } from '../../../ui/kit/controls/Toggle';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import type { RecordingChoice, RecordingSubject } from './recordingChoices';
import { areGuardTimesFixed, getGuardTimeChoices } from './recordingChoices';

const { margins, opacity } = dimensions;
const VALUE_WIDTH = size(360, 160);
const ICON_SIZE = isBigScreen ? dimensions.icon.small : dimensions.icon.xxsmall;
const ALL_SEASONS = 0;

const stylesUpdater = new StylesUpdater((colors) =>
  createStyles({
    options: {
      width: isBigScreen ? undefined : '100%',
      maxWidth: size(860, 400),
      alignSelf: 'center',
      marginBottom: margins.large,
      ...(isBigScreen && { textTransform: 'uppercase' }),
    },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: size(92, 48),
    },
    label: {
      flex: 1,
      color: colors.popup.text,
      marginEnd: isBigScreen ? margins.xxLarge : margins.large,
      ...(isBigScreen && { textAlign: 'end' }),
    },
    icon: { marginEnd: margins.large },
    dimmed: { opacity: opacity.xlow },
  }),
);

interface RecordingOptionsProps {
  readonly subject: RecordingSubject;
  readonly choice: RecordingChoice;
  readonly onChange: (change: Partial<RecordingChoice>) => void;
}

/** Guard times, the first season, and what can be switched on, as far as there is something to choose. */
export function RecordingOptions({ subject, choice, onChange }: RecordingOptionsProps) {
  const { t } = useTranslation();
  const { option } = choice;
  const { event, series, single, seasons } = subject;
  const isSingle = option === RecordOption.Current;
  const guardTimes = getGuardTimeChoices(subject, option);
  const areFixed = areGuardTimesFixed(subject, option);
  const describeGuardTime = (which: 'guardTimeStart' | 'guardTimeEnd') => (minutes: number) => {
    if (minutes === 0) return t('recordings.recordingConfigPopup.onTime');
    const seconds = Math.round((minutes * MINUTE_MS) / SECOND_MS);
    return minutes < 1
      ? t(`recordings.recordingConfigPopup.${which}.valueSeconds`, { count: seconds })
      : t(`recordings.recordingConfigPopup.${which}.value`, { count: minutes });
  };

  const numbers = [...new Set(seasons.map(({ seasonNumber }) => seasonNumber).filter((number) => number > 0))];
  const hasSeasons = !isSingle && numbers.length > 0 && mw.configuration.isRecordingFromStartingSeasonEnabled;
  const channelId = series?.channelId ?? event?.channelId;
  const channel = channelId ? mw.catalog.getChannelById(channelId) : undefined;
  const isProtectionOffered = mw.configuration.isKeepFromExpiringEnabled && !single && !series;

  return (
    // After the buttons that say what to record, and before those that cancel.
    <FocusParent debugName="RecordingOptions" focusPriority={2} movesByLine style={useStyles(stylesUpdater).options}>
      {guardTimes.start.length > 0 && (
        <Steps
          label={t('recordings.recordingConfigPopup.guardTimeStart.prefix')}
          values={guardTimes.start}
          value={choice.guardTimeStart ?? 0}
          describe={describeGuardTime('guardTimeStart')}
          disabled={areFixed}
          onChange={(guardTimeStart) => onChange({ guardTimeStart })}
        />
      )}
      {guardTimes.end.length > 0 && (
        <Steps
          label={t('recordings.recordingConfigPopup.guardTimeEnd.prefix')}
          values={guardTimes.end}
          value={choice.guardTimeEnd ?? 0}
          describe={describeGuardTime('guardTimeEnd')}
          disabled={areFixed}
          onChange={(guardTimeEnd) => onChange({ guardTimeEnd })}
        />
      )}
      {hasSeasons && (
        <Steps
          label={t('recordings.recordingConfigPopup.startingSeason')}
          values={[ALL_SEASONS, ...numbers]}
          value={choice.season ?? ALL_SEASONS}
          describe={(seasonNumber) =>
            seasonNumber
              ? t('recordings.recordingConfigPopup.seasonNumberFull', { seasonNumber })
              : t('recordings.recordingConfigPopup.allSeasons')
          }
          disabled={option !== RecordOption.All}
          onChange={(season) => onChange({ season: season || undefined })}
        />
      )}
      {!isSingle && channelId && (
        <Switch
          label={t('recordings.recordingConfigPopup.boundToChannel', {
            boundChannelName: channel?.longName || channel?.name || '',
          })}
          value={choice.isBoundToChannel}
          disabled={series !== undefined || mw.configuration.seriesRecordedFromOneChannel}
          onPress={() => onChange({ isBoundToChannel: !choice.isBoundToChannel })}
        />
      )}
      {isProtectionOffered && (
        <Switch
          label={
            isSingle
              ? t('recordings.recordingConfigPopup.keepFromExpiringEpisode')
              : t('recordings.recordingConfigPopup.keepFromExpiringEpisodes')
          }
          icon={IconType.IsDeleteProtected}
          value={choice.isDeleteProtected}
          onPress={() => onChange({ isDeleteProtected: !choice.isDeleteProtected })}
        />
      )}
    </FocusParent>
  );
}

interface StepsProps<Value> {
  readonly label: string;
  readonly values: readonly Value[];
  readonly value: Value;
  readonly describe: (value: Value) => string;
  readonly disabled: boolean;
  readonly onChange: (value: Value) => void;
}

function Steps<Value>({ label, values, value, describe, disabled, onChange }: StepsProps<Value>) {
  return (
    <Labelled label={label} disabled={disabled}>
      <ArrowSelector
        availableValues={values}
        index={Math.max(0, values.indexOf(value))}
        valueToString={describe}
        textFieldWidth={VALUE_WIDTH}
        disabled={disabled}
        onChangeIndex={(index) => onChange(values[index] as Value)}
      />
    </Labelled>
  );
}

interface SwitchProps {
  readonly label: string;
  readonly icon?: IconType;
  readonly value: boolean;
  readonly disabled?: boolean;
  readonly onPress: () => void;
}

function Switch({ label, icon, value, disabled, onPress }: SwitchProps) {
  return (
    <Labelled label={label} icon={icon} disabled={disabled}>
      {isBigScreen ? (
        <Toggle value={value} disabled={disabled} onPress={onPress} accessibilityLabel={label} />
      ) : (
        <Checkbox selected={value} disabled={disabled} onPress={onPress} accessibilityLabel={label} />
      )}
    </Labelled>
  );
}

interface LabelledProps {
  readonly label: string;
  readonly icon?: IconType;
  readonly disabled?: boolean;
  readonly children: ReactNode;
}

function Labelled({ label, icon, disabled, children }: LabelledProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.row}>
      <ZorvanText textType={TextType.GuardTime} numberOfLines={2} style={[styles.label, disabled && styles.dimmed]}>
        {label}
      </ZorvanText>
      {icon && (
        <View style={styles.icon}>
          <Icon type={icon} size={ICON_SIZE} color={styles.label.color} />
        </View>
      )}
      {children}
    </View>
  );
}
