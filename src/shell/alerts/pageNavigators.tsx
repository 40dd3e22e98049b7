import type { ReactNode, TouchEvent } from 'react';
import { useRef } from 'react';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen, isMobile } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useRtlSign } from '../../ui/foundation/hooks/useRtl';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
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
export function ArrowsPageNavigator({ pageIndex, numberOfPages, onPageSelected, children }: PageNavigatorProps) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  if (!isBigScreen || numberOfPages < 2) return <View style={styles.onlyPage}>{children}</View>;

  const drawArrow = (type: IconType, label: string, target: number) => {
    const isDisabled = target < 0 || target >= numberOfPages;
    return (
      <Interactive
        testID={`button_${type}`}
        accessibilityLabel={label}
        disabled={isDisabled}
        style={[styles.arrow, isDisabled && styles.disabledArrow]}
        onPress={() => onPageSelected(target)}
      >
        {(isFocused) => (
          <Icon type={type} size={ARROW_SIZE} color={styles.arrowColors[isFocused ? 'focused' : 'default']} />
        )}
      </Interactive>
    );
  };
  return (
    <FocusParent debugName="ArrowPageNavigator" style={styles.row}>
      {drawArrow(IconType.ArrowLeftThin, t('common.previous'), pageIndex - 1)}
      <View style={styles.content}>{children}</View>
      {drawArrow(IconType.ArrowRightThin, t('common.next'), pageIndex + 1)}
    </FocusParent>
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
