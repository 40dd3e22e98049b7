import type { ReactNode } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { size } from '../../foundation/scales';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { FocusParent } from '../focus/FocusParent';
import { Interactive } from '../Interactive';
import { Icon } from '../icon/Icon';
import { IconType } from '../icon/IconType';
import { ZorvanText } from '../text/ZorvanText';
import { listShownPages, PAGE_JUMP } from './pageWindow';

interface PaginationBarProps {
  readonly totalPages: number;
  /** Counted from 1. */
  readonly currentPage: number;
  readonly handleChange: (page: number) => void;
}

const { buttons, icon, margins, radius } = dimensions;

const BUTTON_SIZE = isBigScreen ? buttons.standard : buttons.small;

const stylesUpdater = new LaterStylesUpdater(({ button: { primary }, table }) =>
  createStyles({
    bar: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center' },
    pages: { flexDirection: 'row', alignItems: 'center', marginHorizontal: size(margins.large, 0) },
    leftOut: { color: table.text, marginHorizontal: margins.xsmall },
    button: {
      height: BUTTON_SIZE,
      minWidth: BUTTON_SIZE,
      alignItems: 'center',
      justifyContent: 'center',
      marginHorizontal: margins.xsmall / 2,
      borderRadius: radius.max,
    },
    arrow: { minWidth: size(buttons.small, buttons.xsmall) },
    current: { boxShadow: `inset 0 0 0 ${size(3, 1)}px ${primary.background.selected}` },
    focused: { backgroundColor: primary.background.focused },
    text: { color: primary.text.unfocused },
    textFocused: { color: primary.text.focused },
  }),
);

/** Leads to the other pages of a list. It only reports the choice, whatever the page. */
export function PaginationBar({ totalPages, currentPage, handleChange }: PaginationBarProps) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const arrow = (type: IconType, label: string, step: number) => (
    <NavigationButton
      label={label}
      isArrow
      onPress={() => handleChange(Math.max(1, Math.min(currentPage + step, totalPages)))}
    >
      {(isFocused) => (
        <Icon type={type} size={icon.xxsmall} color={(isFocused ? styles.textFocused : styles.text).color} />
      )}
    </NavigationButton>
  );
  return (
    <FocusParent debugName="PaginationBar" enterStrategy="topLeft" style={styles.bar} testID="pagination">
      {arrow(IconType.DoubleLT, t('common.pagesBack', { count: PAGE_JUMP }), -PAGE_JUMP)}
      {arrow(IconType.LT, t('common.previousPage'), -1)}
      <View style={styles.pages}>
        {listShownPages(currentPage, totalPages).map((page, index) =>
          page === undefined ? (
            <ZorvanText key={index === 1 ? 'before' : 'after'} textType={TextType.PagerButton} style={styles.leftOut}>
              …
            </ZorvanText>
          ) : (
            // By its number: the focused one keeps the focus when the others move.
            <NavigationButton
              key={page}
              label={t('common.page', { page })}
              isCurrent={page === currentPage}
              onPress={() => handleChange(page)}
            >
              {(isFocused) => (
                <ZorvanText textType={TextType.PagerButton} style={isFocused ? styles.textFocused : styles.text}>
                  {page}
                </ZorvanText>
              )}
            </NavigationButton>
          ),
        )}
      </View>
      {arrow(IconType.GT, t('common.nextPage'), 1)}
      {arrow(IconType.DoubleGT, t('common.pagesForward', { count: PAGE_JUMP }), PAGE_JUMP)}
    </FocusParent>
  );
}

interface NavigationButtonProps {
  readonly label: string;
  readonly isArrow?: boolean;
  readonly isCurrent?: boolean;
  readonly onPress: () => void;
  readonly children: (isFocused: boolean) => ReactNode;
}

function NavigationButton({ label, isArrow, isCurrent, onPress, children }: NavigationButtonProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <Interactive
      accessibilityLabel={label}
      aria-current={isCurrent ? 'page' : undefined}
      style={[styles.button, isArrow && styles.arrow, isCurrent && styles.current]}
      styleFocused={styles.focused}
      onPress={onPress}
    >
      {children}
    </Interactive>
  );
}
