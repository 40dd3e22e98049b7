import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../foundation/dimensions';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { ZorvanButton } from '../buttons/ZorvanButton';
import { FocusParent } from '../focus/FocusParent';
import { ZorvanText } from '../text/ZorvanText';
import type { CurrencySelectProps } from './CurrencySelect';

const { margins } = dimensions;

const stylesUpdater = new StylesUpdater(({ popup }) =>
  createStyles({
    row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center' },
    label: { color: popup.text, marginEnd: margins.large },
    button: { width: dimensions.currencySelectButton.width, margin: margins.small },
  }),
);

/** The currencies side by side: they are few, and one press changes the prices while they stay in sight. */
export function CurrencySelectGrosso({ currencies, selectedCurrency, ...props }: CurrencySelectProps) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  return (
    <FocusParent debugName="CurrencySelect" enterStrategy="byPriority" style={[styles.row, props.containerStyle]}>
      <ZorvanText textType={TextType.BodyBold} style={styles.label}>
        {t('payments.showPricesIn')}
      </ZorvanText>
      {currencies.map((code) => (
        <ZorvanButton
          key={code}
          text={code}
          isSelected={code === selectedCurrency}
          focusPriority={code === selectedCurrency ? 1 : 0}
          style={styles.button}
          onPress={() => props.onCurrencyChange(code)}
        />
      ))}
    </FocusParent>
  );
}
