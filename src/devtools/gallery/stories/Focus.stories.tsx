/*
 * Playground for moving the focus by keys and pointer: a static layer, a main layer below it, and
 * a modal dialog mounted on demand. `FocusPlayground` holds the state. Pressing "dialog" sets
 * `isAsking`, which mounts `Dialog`, and the dialog's `onClose` clears it again. The banner number
 * grows by a press or by a timer and serves as the tile's key, so the tile is replaced and not
 * updated. `Counter` keeps its own state and takes the arrows while its box has the focus.
 */
import { useEffect, useState } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { FocusLayerPriority } from '../../../ui/kit/focus/FocusLayerPriority';
import { FocusLayer, FocusParent } from '../../../ui/kit/focus/FocusParent';
import { FocusSwitch } from '../../../ui/kit/focus/FocusSwitch';
import { useFocusParent } from '../../../ui/kit/focus/useFocusParent';
import type { InteractiveProps } from '../../../ui/kit/Interactive';
import { Interactive } from '../../../ui/kit/Interactive';
import { MouseAwareView } from '../../../ui/kit/input/MouseAwareView';
import { Direction, NativeActions } from '../../../ui/kit/input/nativeActions';
import { useArrowsListener } from '../../../ui/kit/input/useArrowsListener';
import { useBackPressCapture } from '../../../ui/kit/input/useBackPressCapture';
import { useHotKey } from '../../../ui/kit/input/useHotKey';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

const { margins, radius, opacity } = dimensions;
const POINTER_LABEL = 'mouse-aware';

/**
 * Built from the theme, so components read these through `useStyles`. `focused` serves twice: for
 * a focused `Box` and as the hover style of the mouse-aware view.
 */
const stylesUpdater = new StylesUpdater(({ button: { primary }, popup }) =>
  createStyles({
    row: { flexDirection: 'row', flexWrap: 'wrap' },
    box: {
      margin: margins.small,
      padding: margins.large,
      borderRadius: radius.xLarge,
      borderWidth: 2,
      borderColor: primary.text.unfocused,
    },
    focused: { backgroundColor: primary.background.focused },
    focusedText: { color: primary.text.focused },
    disabled: { opacity: opacity.xlow },
    dialog: {
      ...defaultStyles.fill,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: popup.overlay.background,
    },
  }),
);

/**
 * `props` is spread last, so whatever the caller passes replaces the defaults. `Counter` needs
 * that: its name changes with the count, and its own `testID` keeps the box findable. A caller's
 * `style` would replace the whole array, the dimming of disabled boxes included.
 */
function Box({ name, ...props }: InteractiveProps & { readonly name: string }) {
  const styles = useStyles(stylesUpdater);
  return (
    <Interactive
      testID={name}
      onPress={action(name)}
      style={[styles.box, props.disabled && styles.disabled]}
      styleFocused={styles.focused}
      {...props}
    >
      {(isFocused) => <ZorvanText style={isFocused && styles.focusedText}>{name}</ZorvanText>}
    </Interactive>
  );
}

/** Asks for its second button before that is mounted, as popups do. */
function Dialog({ onClose }: { readonly onClose: () => void }) {
  const styles = useStyles(stylesUpdater);
  const [onReady, focus] = useFocusParent();
  // The state initialiser serves to call `focus` during the first render, when the `FocusParent`
  // below hasn't mounted or reported through `onReady` yet. In an effect the call would come after
  // the mounting, and the early request would no longer be exercised.
  useState(() => focus());
  // Back and the "close" button both end in `onClose`, so the parent's `isAsking` stays the one
  // record of whether the dialog is open.
  useBackPressCapture(() => {
    onClose();
    return true;
  });
  return (
    <FocusLayer priority={FocusLayerPriority.ModalRegular} style={styles.dialog}>
      <Box name="stay" />
      <FocusParent onReady={onReady}>
        <Box name="close" onPress={onClose} />
      </FocusParent>
    </FocusLayer>
  );
}

/** Left and Right count instead of moving the focus. OK starts again, and so does the key 1. */
function Counter() {
  const [count, setCount] = useState(0);
  const [active, setActive] = useState(false);
  // Counts from the former value, so quick repeats add up even before a new render. Left is the
  // one other direction subscribed to below, hence the plain -1. There is no lower bound: Left at
  // 0 gives -1.
  const step = (direction: Direction) => {
    setCount((former) => former + (direction === Direction.Right ? 1 : -1));
    return true;
  };
  // `active` follows the focus of the box through `onFocusStateChanged`. Without it the arrows
  // would go on counting while the focus is elsewhere.
  useArrowsListener(step, [Direction.Left, Direction.Right], { active });
  return (
    <FocusSwitch {...useHotKey(NativeActions.Num1)}>
      <Box name={`count ${count}`} testID="counter" onFocusStateChanged={setActive} onPress={() => setCount(0)} />
    </FocusSwitch>
  );
}

function FocusPlayground({ rotationMs }: { readonly rotationMs?: number }) {
  const styles = useStyles(stylesUpdater);
  const [isAsking, setIsAsking] = useState(false);
  const [banner, setBanner] = useState(0);
  // Reading `banner` directly is enough here, as each render makes a new handler. The timer below
  // outlives renders and must use the updater form, or it would set the same number again and
  // again.
  const rotate = () => setBanner(banner + 1);
  // No timer runs when `rotationMs` is missing or 0. The cleanup stops the old timer when the
  // interval changes or the story is left, so two never run at once.
  useEffect(() => {
    if (!rotationMs) return;
    const timer = setInterval(() => setBanner((former) => former + 1), rotationMs);
    return () => clearInterval(timer);
  }, [rotationMs]);

  // A new `key={banner}` makes React unmount the old tile and mount another, so a focused tile
  // really vanishes from under the focus, which is the case `holdFocus` is tried on. The dialog
  // exists just while `isAsking` is true, so closing it takes its focus layer away too.
  return (
    <View style={defaultStyles.flex1}>
      <Specimen label="static layer">
        <FocusLayer
          priority={FocusLayerPriority.Static}
          allowStaticLayerFocus
          trapExitEdges={[Direction.Down]}
          style={styles.row}
        >
          <Box name="home" />
          <Box name="selected" focusPriority={1} />
        </FocusLayer>
      </Specimen>
      <FocusLayer enterStrategy="topLeft" rememberLastFocused allowStaticLayerFocus trapExitEdges={[Direction.Up]}>
        <Specimen label="remembering row in a switch">
          <FocusSwitch onFocusEnter={action('enter')} onFocusEscape={action('escape')}>
            <FocusParent rememberLastFocused style={styles.row}>
              <Box name="first" />
              <Box name="disabled" disabled />
              <Box name="dialog" onPress={() => setIsAsking(true)} />
            </FocusParent>
          </FocusSwitch>
        </Specimen>
        <Specimen label="holding parent, whose tile a press replaces">
          <FocusParent holdFocus style={styles.row}>
            <Box key={banner} name={`banner ${banner}`} onPress={rotate} />
          </FocusParent>
        </Specimen>
        <Specimens>
          <Counter />
          <Box name="mouse only" mouseOnly />
          <MouseAwareView style={styles.box} hoverStyle={styles.focused} onClick={() => action('click')()}>
            <ZorvanText>{POINTER_LABEL}</ZorvanText>
          </MouseAwareView>
        </Specimens>
      </FocusLayer>
      {isAsking && <Dialog onClose={() => setIsAsking(false)} />}
    </View>
  );
}

/**
 * In `Default` the banner changes by presses alone. In `Rotating` it also changes every 1.5
 * seconds, whether or not it has the focus.
 */
export default defineStories({
  component: FocusPlayground,
  args: {},
  stories: { Default: {}, Rotating: { rotationMs: 1500 } },
});
