import type { Ref } from 'react';
import { useEffect, useState } from 'react';
import { Log } from '../../../core/log';
import { DAY_MS, SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import { useTranslation } from '../../../i18n/useTranslation';
import { formatDuration } from '../../../i18n/wording/durations';
import { isBigScreen, isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useAsyncCallback } from '../../../ui/foundation/hooks/useAsyncCallback';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import type { InteractiveHandle } from '../../../ui/kit/Interactive';
import { NativeActions } from '../../../ui/kit/input/nativeActions';
import { useNativeActionListener } from '../../../ui/kit/input/useNativeActionListener';
import { useAnyModalVisible } from '../../../ui/kit/modal/useAnyModalVisible';
import { ProgressBar } from '../../browse/tiles/ProgressBar';
import type { DetailsAction } from './DetailsAction';

const { margins, opacity } = dimensions;

const styles = createStyles({
  // Ends where the texts do: the last button of a line has a margin too.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginEnd: -margins.large },
  button: { marginEnd: margins.large, marginTop: margins.large },
  // The short ones after it stand beside it.
  main: { flexGrow: isPhone ? 1 : 0, flexBasis: isPhone ? '60%' : 320 },
  growing: { minWidth: 410 },
  // A disabled one still tells something.
  disabled: { opacity: opacity.medium },
  // Between the lines of buttons: one that gets it later moves nothing.
  progress: { position: 'absolute', start: margins.large, end: margins.large, bottom: -margins.medium },
});

interface Props {
  readonly actions: readonly DetailsAction[];
  readonly focusPriority?: number;
  readonly firstButton?: Ref<InteractiveHandle>;
}

export function ActionButtons({ actions, focusPriority, firstButton }: Props) {
  return (
    <FocusParent
      debugName="DetailsActions"
      testID="details_actions"
      focusPriority={focusPriority}
      // A button that goes leaves the focus to the first: what was bought can be watched.
      enterStrategy="byPriority"
      rememberLastFocused
      holdFocus
      style={styles.row}
    >
      {(isPhone ? placeShortOnesFirst(actions) : actions).map((action, index) => (
        <ActionButton
          key={action.key}
          ref={index === 0 ? firstButton : undefined}
          action={action}
          isMain={index === 0}
        />
      ))}
    </FocusParent>
  );
}

interface ButtonProps {
  readonly action: DetailsAction;
  readonly isMain: boolean;
  readonly ref?: Ref<InteractiveHandle>;
}

/** They fit beside the main one, and would be alone on a line of their own. */
function placeShortOnesFirst([main, ...others]: readonly DetailsAction[]): readonly DetailsAction[] {
  if (!main) return [];
  return [
    main,
    ...others.filter(({ isIconAlone }) => isIconAlone),
    ...others.filter(({ isIconAlone }) => !isIconAlone),
  ];
}

function ActionButton({ action, isMain, ref }: ButtonProps) {
  const { text, icon, isIconAlone, isGrowing, progress, waitsUntil, disabled, onPress } = action;
  const leftMs = useMsUntil(waitsUntil);
  const countdown = useCountdownText(leftMs);
  const { isLoading, callback: press } = useAsyncCallback(async () => {
    try {
      await onPress?.();
    } catch (error) {
      Log.error('MediaDetails', `"${action.key}" could not be done`, error);
    }
  });
  const isDisabled = disabled || leftMs > 0;
  const theme = isIconAlone ? ZorvanButtonTheme.Icon : ZorvanButtonTheme.Primary;
  return (
    <View style={[styles.button, isBigScreen ? isGrowing && styles.growing : isMain && styles.main]}>
      <ZorvanButton
        ref={ref}
        testID={`button_${action.key}`}
        text={countdown ?? text}
        // The spinner takes its place, so that the others hardly move.
        icon={icon && !isLoading ? { type: icon } : undefined}
        // Dimmed, its text is readable only on the page's own ground.
        theme={isMain && !isBigScreen && !isDisabled ? ZorvanButtonTheme.Quinary : theme}
        disabled={isDisabled}
        style={isDisabled && styles.disabled}
        focusPriority={isMain ? 1 : 0}
        loading={isLoading}
        onPress={press}
      />
      {action.key === 'record' && <RecordKey isActive={!isLoading} onPress={press} />}
      {progress !== undefined && (
        <View style={styles.progress}>
          <ProgressBar progress={progress} />
        </View>
      )}
    </View>
  );
}

/** Remote controls have one of its own for it. */
function RecordKey({ isActive, onPress }: { readonly isActive: boolean; readonly onPress: () => void }) {
  const isCovered = useAnyModalVisible();
  useNativeActionListener(NativeActions.Record, onPress, { active: isActive && !isCovered });
  return null;
}

/** Ticks each second. */
function useMsUntil(moment?: Date): number {
  const [nowMs, setNowMs] = useState(Date.now);
  const leftMs = moment ? Math.max(0, moment.getTime() - nowMs) : 0;
  useEffect(() => {
    if (leftMs > 0) return startTimer(leftMs % SECOND_MS || SECOND_MS, () => setNowMs(Date.now()));
  }, [leftMs]);
  return leftMs;
}

function useCountdownText(leftMs: number): string | undefined {
  const { t } = useTranslation();
  if (leftMs === 0) return undefined;
  const time =
    leftMs < 2 * DAY_MS
      ? formatDuration(leftMs / SECOND_MS, { formatSeconds: true, displayZeroSeconds: true })
      : t('calendar.units.Days', { count: Math.round(leftMs / DAY_MS) });
  return t('mediaDetails.countdown', { time });
}
