import type { ReactNode, RefObject, TouchEvent } from 'react';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen, isMobile } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useFunction } from '../../ui/foundation/hooks/useFunction';
import { useRtlSign } from '../../ui/foundation/hooks/useRtl';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import type { InteractiveHandle } from '../../ui/kit/Interactive';
import { Interactive } from '../../ui/kit/Interactive';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';

interface Pages {
  readonly pageIndex: number;
  readonly numberOfPages: number;
}

interface PageNavigatorProps extends Pages {
  readonly onPageSelected: (index: number) => void;
  readonly children?: ReactNode;
}

interface ArrowsPageNavigatorProps extends PageNavigatorProps {
  /** To where the focus goes from an arrow that leads no further. While that can't have it, the other arrow gets it. */
  readonly exit: RefObject<InteractiveHandle | null>;
}

interface ArrowProps {
  readonly ref: RefObject<InteractiveHandle | null>;
  readonly type: IconType;
  readonly label: string;
  readonly isDisabled: boolean;
  readonly onPress: () => void;
  /** It has the focus, and can do nothing with it. */
  readonly onDeadEnd: () => void;
}

const DOT_SIZE = 10;
const ARROW_SIZE = 118;
const SWIPE_DISTANCE = 48;

const stylesUpdater = new StylesUpdater(({ easAlertModal }) => ({
  arrowColors: easAlertModal.navArrow.icon,
  ...createStyles({
    row: { flexShrink: 1, flexDirection: 'row', minHeight: ARROW_SIZE },
    onlyPage: { flexShrink: 1 },
    content: { flex: 1, marginHorizontal: 34 },
    arrow: { width: 68, alignItems: 'center', justifyContent: 'center' },
    ring: { flexShrink: 0, borderRadius: ARROW_SIZE / 2 },
    focusedRing: { boxShadow: `inset 0 0 0 ${dimensions.button.selected.borderWidth}px ${easAlertModal.text}` },
    disabledArrow: { opacity: dimensions.opacity.xlow },
    swipeArea: { flexShrink: 1, touchAction: 'pan-y' },
    dots: { flexDirection: 'row', justifyContent: 'center' },
    dot: {
      width: DOT_SIZE,
      height: DOT_SIZE,
      margin: dimensions.margins.xsmall,
      borderRadius: DOT_SIZE / 2,
      backgroundColor: easAlertModal.text,
      opacity: dimensions.opacity.medium,
    },
    currentDot: { opacity: 1 },
  }),
}));

/** Arrows at both sides of the page, for a remote control or a mouse. */
export function ArrowsPageNavigator(props: ArrowsPageNavigatorProps) {
  const { pageIndex, numberOfPages, onPageSelected, exit, children } = props;
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const previous = useRef<InteractiveHandle>(null);
  const next = useRef<InteractiveHandle>(null);
  if (!isBigScreen) return <View style={styles.onlyPage}>{children}</View>;

  const leaveTo = (other: typeof next) => () => exit.current?.forceFocus().success || other.current?.forceFocus();
  return (
    <FocusParent debugName="ArrowPageNavigator" style={styles.row}>
      <Arrow
        ref={previous}
        type={IconType.ArrowLeftThin}
        label={t('common.previous')}
        isDisabled={pageIndex === 0}
        onPress={() => onPageSelected(pageIndex - 1)}
        onDeadEnd={leaveTo(next)}
      />
      <View style={styles.content}>{children}</View>
      <Arrow
        ref={next}
        type={IconType.ArrowRightThin}
        label={t('common.next')}
        isDisabled={pageIndex === numberOfPages - 1}
        onPress={() => onPageSelected(pageIndex + 1)}
        onDeadEnd={leaveTo(previous)}
      />
    </FocusParent>
  );
}

function Arrow({ ref, type, label, isDisabled, onPress, onDeadEnd }: ArrowProps) {
  const styles = useStyles(stylesUpdater);
  const [isFocused, setIsFocused] = useState(false);
  const leave = useFunction(onDeadEnd);
  // Not before all have been drawn anew: the other arrow may just have come to lead somewhere.
  useEffect(() => {
    if (isDisabled && isFocused) leave();
  }, [isDisabled, isFocused, leave]);
  return (
    <Interactive
      ref={ref}
      testID={`button_${type}`}
      accessibilityLabel={label}
      disabled={isDisabled}
      style={[styles.arrow, isDisabled && styles.disabledArrow]}
      onFocusStateChanged={setIsFocused}
      onPress={onPress}
    >
      <View style={[styles.ring, isFocused && styles.focusedRing]}>
        <Icon type={type} size={ARROW_SIZE} color={styles.arrowColors[isFocused ? 'focused' : 'default']} />
      </View>
    </Interactive>
  );
}

/** The finger pulls the next page in from the side on which reading ends. */
export function GesturePageNavigator({ pageIndex, numberOfPages, onPageSelected, children }: PageNavigatorProps) {
  const styles = useStyles(stylesUpdater);
  const rtlSign = useRtlSign();
  const start = useRef({ pageX: 0, pageY: 0 });
  if (!isMobile) return children;

  function onTouchStart({ changedTouches }: TouchEvent<HTMLElement>): void {
    start.current = changedTouches[0] ?? start.current;
  }
  function onTouchEnd({ changedTouches }: TouchEvent<HTMLElement>): void {
    const { pageX, pageY } = changedTouches[0] ?? start.current;
    const movedX = rtlSign * (pageX - start.current.pageX);
    const isSwipe = Math.abs(movedX) >= Math.max(SWIPE_DISTANCE, Math.abs(pageY - start.current.pageY));
    const target = pageIndex - Math.sign(movedX);
    if (isSwipe && target >= 0 && target < numberOfPages) onPageSelected(target);
  }
  return (
    <View style={styles.swipeArea} onTouchStart={onTouchStart} onTouchEnd={onTouchEnd}>
      {children}
    </View>
  );
}

export function DotsPageNavigator({ pageIndex, numberOfPages }: Pages) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.dots}>
      {Array.from({ length: numberOfPages }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a dot is its place
        <View key={index} style={[styles.dot, index === pageIndex && styles.currentDot]} />
      ))}
    </View>
  );
}
