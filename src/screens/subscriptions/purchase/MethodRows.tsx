import { useTranslation } from '../../../i18n/useTranslation';
import type { PaymentMethod } from '../../../model/commerce/PaymentMethod';
import { PaymentMethodId } from '../../../model/commerce/paymentTypes';
import { isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { RadioButton } from '../../../ui/kit/controls/RadioButton';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import { Interactive } from '../../../ui/kit/Interactive';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

interface Props {
  readonly methods: readonly PaymentMethod[];
  readonly selectedId: PaymentMethodId;
  readonly onSelect: (id: PaymentMethodId) => void;
}

const { icon, margins, popup: popupSize, radius } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ listView, popup }) =>
  createStyles({
    group: { width: '100%', maxWidth: popupSize.width, alignSelf: 'center' },
    rows: { flexDirection: isPhone ? 'column' : 'row' },
    row: {
      flex: isPhone ? undefined : 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: isPhone ? 'flex-start' : 'center',
      minHeight: size(80, 50),
      paddingHorizontal: margins.medium,
      borderRadius: radius.small,
    },
    focused: { backgroundColor: listView.item.focused.background },
    part: { flexShrink: 1, marginStart: margins.medium, color: popup.text },
    focusedPart: { color: listView.item.focused.label },
  }),
);

/** The ways to pay, one of which is always chosen. */
export function MethodRows({ methods, selectedId, onSelect }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <View role="radiogroup" aria-label={t('subscription.purchase.popup.chooseMethod')} style={styles.group}>
      <FocusParent enterStrategy="byPriority" style={styles.rows}>
        {methods.map(({ id }) => (
          <Interactive
            key={id}
            role="radio"
            aria-checked={id === selectedId}
            testID={`choice_${id}`}
            focusPriority={id === selectedId ? 1 : 0}
            style={styles.row}
            styleFocused={styles.focused}
            onPress={() => onSelect(id)}
          >
            {(isFocused) => (
              <>
                <RadioButton selected={id === selectedId} />
                {id === PaymentMethodId.SpinPro && (
                  <View style={[styles.part, isFocused && styles.focusedPart]}>
                    <Icon type={IconType.Oxxo} size={size(icon.small, icon.xxsmall)} color="currentColor" />
                  </View>
                )}
                <ZorvanText
                  textType={TextType.SubheadBold}
                  upperCase
                  style={[styles.part, isFocused && styles.focusedPart]}
                >
                  {t(`subscription.purchase.popup.paymentMethodLabels.${id}`)}
                </ZorvanText>
              </>
            )}
          </Interactive>
        ))}
      </FocusParent>
    </View>
  );
}
