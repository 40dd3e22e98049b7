import { useTranslation } from '../../../i18n/useTranslation';
import { isMobile } from '../../../platform/flags';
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

const BUTTON_SIZE = size(buttons.standard, buttons.small);
/** To be seen from a sofa. */
const FOCUS_LINE = size(4, 2);

const ring = (width: number, color: string) => ({ boxShadow: `inset 0 0 0 ${width}px ${color}` });

const stylesUpdater = new LaterStylesUpdater(({ button: { primary }, table }) => {
  const filled = { backgroundColor: primary.background.focused };
  return createStyles({
    bar: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center' },
    pages: { flexDirection: 'row', alignItems: 'center', marginHorizontal: size(margins.large, 0) },
    leftOut: { color: table.text, marginHorizontal: margins.xsmall },
    button: {
      height: BUTTON_SIZE,
      minWidth: BUTTON_SIZE,
      alignItems: 'center',
      justifyContent: 'center',
      marginHorizontal: margins.xsmall / 2,
    },
    arrow: { minWidth: size(buttons.small, buttons.xsmall) },
    arrowFocused: { boxShadow: `inset 0 -${FOCUS_LINE}px 0 ${primary.background.unfocused}` },
    page: { borderRadius: radius.max, ...ring(size(4, 1), primary.background.unfocused) },
    current: isMobile ? filled : ring(6, primary.background.selected),
    filled,
    text: { color: primary.text.unfocused },
    textOnFill: { color: primary.text.focused },
  });
});

/** Leads to the other pages of a list. It only reports the choice, whatever the page. */
export function PaginationBar({ totalPages, currentPage, handleChange }: PaginationBarProps) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const arrow = (type: IconType, label: string, step: number) => (
    <Interactive
      accessibilityLabel={label}
      style={[styles.button, styles.arrow]}
      styleFocused={styles.arrowFocused}
      onPress={() => handleChange(Math.max(1, Math.min(currentPage + step, totalPages)))}
    >
      <Icon type={type} size={icon.xxsmall} color={styles.text.color} />
    </Interactive>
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
            <PageButton key={page} page={page} isCurrent={page === currentPage} onPress={handleChange} />
          ),
        )}
      </View>
      {arrow(IconType.GT, t('common.nextPage'), 1)}
      {arrow(IconType.DoubleGT, t('common.pagesForward', { count: PAGE_JUMP }), PAGE_JUMP)}
    </FocusParent>
  );
}

interface PageButtonProps {
  readonly page: number;
  readonly isCurrent: boolean;
  readonly onPress: (page: number) => void;
}

function PageButton({ page, isCurrent, onPress }: PageButtonProps) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <Interactive
      accessibilityLabel={t('common.page', { page })}
      aria-current={isCurrent ? 'page' : undefined}
      style={[styles.button, styles.page, isCurrent && styles.current]}
      styleFocused={styles.filled}
      onPress={() => onPress(page)}
    >
      {(isFocused) => (
        <ZorvanText
          textType={TextType.PagerButton}
          style={isFocused || (isCurrent && isMobile) ? styles.textOnFill : styles.text}
        >
          {page}
        </ZorvanText>
      )}
    </Interactive>
  );
}
