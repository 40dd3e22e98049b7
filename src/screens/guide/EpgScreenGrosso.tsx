import { useState } from 'react';
import { startOfDay } from '../../core/dates';
import { Log } from '../../core/log';
import { broadcastNowMs } from '../../core/serverClock';
import type { ChannelObject } from '../../model/media/ChannelObject';
import type { EventObject } from '../../model/media/EventObject';
import { isEvent } from '../../model/media/guards';
import { isPiGOnEpgEnabled } from '../../platform/flags';
import { View } from '../../ui/foundation/elements/View';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useLazyMemo } from '../../ui/foundation/hooks/useLazyMemo';
import { useToggle } from '../../ui/foundation/hooks/useToggle';
import { useIsScreenFocused } from '../../ui/foundation/navigation/useIsScreenFocused';
import { useOnAppear } from '../../ui/foundation/navigation/useOnAppear';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { useSTBMenu } from '../../ui/foundation/navigation/useSTBMenu';
import { InactivityPopup } from '../../ui/frame/inactivity/InactivityPopup';
import { useInactivityListener } from '../../ui/frame/inactivity/useInactivityListener';
import { openHome } from '../../ui/frame/navigation/destinations';
import { useNavigation } from '../../ui/frame/navigation/useNavigation';
import { ports } from '../../ui/frame/ports';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import { useFocusParent } from '../../ui/kit/focus/useFocusParent';
import { KeyState, NativeActions } from '../../ui/kit/input/nativeActions';
import { useBackPressCapture } from '../../ui/kit/input/useBackPressCapture';
import { useFirstPause } from '../../ui/kit/input/useFirstPause';
import { useNativeActionListener } from '../../ui/kit/input/useNativeActionListener';
import { useAnyModalVisible } from '../../ui/kit/modal/useAnyModalVisible';
import { barContainerHeight, EpgBarSection } from './bar/EpgBarSection';
import type { GuideLayoutProps } from './EpgScreen';
import { EpgScreen } from './EpgScreen';
import { EpgGrosso } from './grid/EpgGrosso';
import { ScrollDirection } from './grid/guideGridProps';
import { EpgDetailsGrosso, infoContainerHeight } from './header/EpgDetailsGrosso';
import { findChannelByNumber } from './header/findChannelByNumber';
import { RunningChannel } from './header/RunningChannel';
import { useRemoteControl } from './header/useRemoteControl';

const PICTURE_AFTER_MS = 300;

export function EpgScreenGrosso() {
  return (
    <>
      {isPiGOnEpgEnabled && <RunningChannel />}
      <EpgScreen Layout={EpgLayoutGrosso} />
    </>
  );
}

/** The guide for the remote control: the focused programme, a bar, and the grid. */
function EpgLayoutGrosso({ grid, channels, channelList, currentChannel, ...presses }: GuideLayoutProps) {
  const { width, height } = useScreenInfo().size;
  const menu = useSTBMenu();
  const navigation = useNavigation();
  const { isScreenFocused } = useIsScreenFocused();
  const isCovered = useAnyModalVisible();
  const [focused, setFocused] = useState<EventObject | ChannelObject>();
  const [shownDayMs, setShownDayMs] = useState<number>();
  const [isAwayFromNow, setIsAwayFromNow] = useState(false);
  const [isBarFocused, setIsBarFocused] = useState(false);
  const [hasPicture, { on: showPicture }] = useToggle();
  const [onBarReady, focusBar] = useFocusParent();
  const [onGridReady, focusGrid] = useFocusParent();

  const size = useLazyMemo(
    () => ({ width, height: height - infoContainerHeight - barContainerHeight }),
    [width, height],
  );
  const number = useRemoteControl(channels, (typed) => {
    const channel = findChannelByNumber(channels, typed);
    if (!channel) return;
    grid.current?.scrollToChannel(channel);
    focusGrid();
  });
  const submitNumber = useFunction(() => {
    number.submit();
    return number.digits !== '';
  });
  const scrollToDay = useFunction((day: Date) => grid.current?.scrollToDay(day));
  const scrollToNow = useFunction(() => {
    grid.current?.scrollToNow();
    focusGrid();
  });
  const focusMenu = useFunction(() => menu?.focusMenu(true) ?? false);
  const showDay = useFunction((date: Date) => setShownDayMs(startOfDay(date).getTime()));
  const shownDay = useLazyMemo(() => new Date(shownDayMs ?? broadcastNowMs()), [shownDayMs]);

  const pageRows = (pages: 1 | -1) => () => grid.current?.scrollByPage(ScrollDirection.Vertical, pages);
  const whenPressed = { keyState: KeyState.KeyDown, active: !isCovered };
  useNativeActionListener(NativeActions.PageUp, pageRows(-1), whenPressed);
  useNativeActionListener(NativeActions.PageDown, pageRows(1), whenPressed);

  const record = () => {
    if (!isEvent(focused)) return;
    ports.record(focused).catch((error) => Log.error('EpgScreen', `Could not record ${focused}`, error));
  };
  useNativeActionListener(NativeActions.Record, record, { active: !isCovered });

  useBackPressCapture(({ isByKey }) => {
    // What only the pointer or the menu itself sends closes the guide at once.
    if (!isByKey || menu?.isMenuFocused()) return false;
    if (isBarFocused) return focusMenu();
    focusBar();
    return true;
  });
  useBackPressCapture(() => {
    number.cancel();
    return true;
  }, number.digits !== '');
  useOnAppear(focusGrid);
  // The first programmes have the processor to themselves.
  useFirstPause(currentChannel !== undefined, PICTURE_AFTER_MS, showPicture);
  useInactivityListener(() => openHome(navigation), isScreenFocused);

  return (
    <FocusParent enterStrategy="byPriority" debugName="epgScreen">
      <EpgDetailsGrosso media={focused ?? currentChannel} digits={number.digits} hasPicture={hasPicture} />
      <EpgBarSection
        date={shownDay}
        channelList={channelList}
        showGoToNowButton={isAwayFromNow}
        scrollToDay={scrollToDay}
        scrollToNow={scrollToNow}
        onReady={onBarReady}
        onFocusChange={setIsBarFocused}
        onLeave={focusMenu}
      />
      <FocusParent focusPriority={1} debugName="epgScreenGrid" onReady={onGridReady}>
        {currentChannel ? (
          <EpgGrosso
            ref={grid}
            size={size}
            channels={channels}
            currentChannel={currentChannel}
            navigationDisabled={isCovered}
            onTileFocus={setFocused}
            onPressCapture={submitNumber}
            {...presses}
            onEpgGridVisibleTime={showDay}
            onVisibilityGoToNowButtonChanged={setIsAwayFromNow}
          />
        ) : (
          <View style={size} />
        )}
      </FocusParent>
      <InactivityPopup />
    </FocusParent>
  );
}
