import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { ZorvanButtonTheme } from '../buttons/ZorvanButtonTheme';
import { IconType } from '../icon/IconType';
import { ZorvanText } from '../text/ZorvanText';
import { ModalSelectorButton } from './picker/ModalSelectorButton';

export interface CurrencySelectProps {
  readonly currencies: readonly string[];
  readonly selectedCurrency?: string;
  readonly containerStyle?: StyleProp;
  readonly onCurrencyChange: (code: string) => void;
}

const { currencySelectButton, margins } = dimensions;

const stylesUpdater = new StylesUpdater(({ popup }) =>
  createStyles({
    row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', marginTop: margins.large },
    label: { color: popup.text, flexShrink: 1, textAlign: 'center', marginEnd: margins.large },
    button: { width: currencySelectButton.width },
  }),
);

/** For touch: the currencies stand in a list that the button opens. */
export function CurrencySelect({ currencies, selectedCurrency = '', ...props }: CurrencySelectProps) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const label = t('payments.showPricesIn');
  return (
    <View style={[styles.row, props.containerStyle]}>
      <ZorvanText textType={TextType.Title2} style={styles.label}>
        {label}
      </ZorvanText>
      <ModalSelectorButton
        testID="button_currency"
        label={selectedCurrency}
        accessibilityLabel={`${label} ${selectedCurrency}`}
        theme={ZorvanButtonTheme.Secondary}
        buttonStyle={styles.button}
        title={label}
        options={currencies.map((code) => ({ key: code, value: code, label: code }))}
        value={selectedCurrency}
        selectedOptionIcon={IconType.Check}
        onSelected={props.onCurrencyChange}
      />
    </View>
  );
}
