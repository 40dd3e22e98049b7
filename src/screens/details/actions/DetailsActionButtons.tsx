import type { RefObject } from 'react';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Log } from '../../../core/log';
import { broadcastNowMs } from '../../../core/serverClock';
import { doNothing } from '../../../core/stableDefaults';
import { DAY_MS, SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import { useTranslation } from '../../../i18n/useTranslation';
import { formatDuration } from '../../../i18n/wording/durations';
import { isBigScreen, isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useAsyncCallback } from '../../../ui/foundation/hooks/useAsyncCallback';
import { useChangeEffect } from '../../../ui/foundation/hooks/useChangeEffect';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../../ui/kit/buttons/ZorvanButtonTheme';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import type { InteractiveHandle } from '../../../ui/kit/Interactive';
import { NativeActions } from '../../../ui/kit/input/nativeActions';
import { useArrowsListener } from '../../../ui/kit/input/useArrowsListener';
import { useNativeActionListener } from '../../../ui/kit/input/useNativeActionListener';
import { isAnyModalVisible, useAnyModalVisible } from '../../../ui/kit/modal/useAnyModalVisible';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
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
  caption: { position: 'absolute', top: '100%', start: 0, marginTop: margins.small, whiteSpace: 'nowrap' },
  // Between the lines of buttons: one that gets it later moves nothing.
  progress: { position: 'absolute', start: margins.large, end: margins.large, bottom: -margins.medium },
});

interface Props {
  readonly actions: readonly DetailsAction[];
  readonly focusPriority?: number;
  readonly firstButton?: RefObject<InteractiveHandle | null>;
}

export function DetailsActionButtons({ actions: allActions, focusPriority, firstButton }: Props) {
  const actions = useSteadyMain(allActions);
  const ownFirstButton = useRef<InteractiveHandle>(null);
  const main = firstButton ?? ownFirstButton;
  const hasChosen = useRef(false);
  const noteChoice = useFunction(() => {
    // A dialog takes the focus by itself, and its keys say nothing of the buttons beneath.
    if (!isAnyModalVisible()) hasChosen.current = true;
  });
  useArrowsListener(noteChoice, 'all');
  // Whoever opens a match and presses OK once more wants to watch it, also if that button comes late.
  const onMainReady = useFunction(() => {
    if (isBigScreen && !hasChosen.current) main.current?.forceFocus();
  });
  // Below a dialog, where a film may have been paid, nothing could take it.
  const isCovered = useAnyModalVisible();
  useChangeEffect(() => {
    if (!isCovered) onMainReady();
  }, [isCovered]);
  return (
    <FocusParent
      debugName="DetailsActions"
      testID="details_actions"
      focusPriority={focusPriority}
      // A button that goes leaves the focus to the first: what was bought can be watched.
      enterStrategy="byPriority"
      rememberLastFocused
      holdFocus
      onFocusEscape={noteChoice}
      style={styles.row}
    >
      {(isPhone ? placeShortOnesFirst(actions) : actions).map((action, index) => (
        <DetailsActionButton
          key={action.key}
          ref={index === 0 ? main : undefined}
          action={action}
          isMain={index === 0}
          onMainReady={onMainReady}
          // What takes the place of the main one once it is done is the next thing to press.
          onUse={index === 0 ? doNothing : noteChoice}
        />
      ))}
    </FocusParent>
  );
}

/** What comes late goes behind the first button, which a thumb may be about to press. */
function useSteadyMain(actions: readonly DetailsAction[]): readonly DetailsAction[] {
  const [mainKey, setMainKey] = useState<string>();
  const main = actions.find(({ key }) => key === mainKey) ?? actions[0];
  // A list to keep it on, or a mere notice, gives way to what the page is for.
  const heldKey = main?.isIconAlone || main?.disabled ? undefined : main?.key;
  if (heldKey !== mainKey) setMainKey(heldKey);
  return main ? [main, ...actions.filter((action) => action !== main)] : actions;
}

interface ButtonProps {
  readonly action: DetailsAction;
  readonly isMain: boolean;
  readonly ref?: RefObject<InteractiveHandle | null>;
  /** It can be pressed now. */
  readonly onMainReady: () => void;
  readonly onUse: () => void;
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

function DetailsActionButton({ action, isMain, ref, onMainReady, onUse }: ButtonProps) {
  const { text, icon, isIconAlone, isOn, isGrowing, progress, waitsUntil, disabled, onPress } = action;
  const leftMs = useMsUntil(waitsUntil);
  const countdown = useCountdownText(leftMs);
  const { isLoading, callback: press } = useAsyncCallback(async () => {
    onUse();
    try {
      await onPress?.();
    } catch (error) {
      Log.error('MediaDetails', `"${action.key}" could not be done`, error);
    }
  });
  const isDisabled = disabled || leftMs > 0;
  useLayoutEffect(() => {
    if (isMain && !isDisabled) onMainReady();
  }, [isMain, isDisabled, onMainReady]);
  // Alone it needs its text, but it isn't what the page is for.
  const isIcon = isIconAlone && !isMain;
  const [isFocused, setIsFocused] = useState(false);
  const theme = isIcon ? ZorvanButtonTheme.Icon : ZorvanButtonTheme.Primary;
  return (
    <View style={[styles.button, isBigScreen ? isGrowing && styles.growing : isMain && styles.main]}>
      <ZorvanButton
        ref={ref}
        testID={`button_${action.key}`}
        text={countdown ?? text}
        aria-pressed={isOn}
        // The spinner takes its place, so that the others hardly move. An icon that stands alone has no room for one.
        icon={icon && (isIcon || !isLoading) ? { type: icon } : undefined}
        // Dimmed, its text is readable only on the page's own ground.
        theme={isMain && !isIconAlone && !isDisabled ? ZorvanButtonTheme.Quinary : theme}
        disabled={isDisabled}
        style={isDisabled && styles.disabled}
        focusPriority={isMain ? 1 : 0}
        loading={isLoading && !isIcon}
        onPress={isLoading ? doNothing : press}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
      />
      {isBigScreen && isIcon && isFocused && (
        <ZorvanText textType={TextType.Callout} aria-hidden style={styles.caption}>
          {text}
        </ZorvanText>
      )}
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
  const [nowMs, setNowMs] = useState(broadcastNowMs);
  const leftMs = moment ? Math.max(0, moment.getTime() - nowMs) : 0;
  useEffect(() => {
    if (leftMs > 0) return startTimer(leftMs % SECOND_MS || SECOND_MS, () => setNowMs(broadcastNowMs()));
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
