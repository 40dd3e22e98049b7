import { useCallback, useMemo } from 'react';
import { useLocalized } from '../../../i18n/useLocalized';
import { useTranslation } from '../../../i18n/useTranslation';
import type { CustomerPaymentMethod } from '../../../model/commerce/CustomerPaymentMethod';
import { View } from '../../../ui/foundation/elements/View';
import { box, size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { RadioButton } from '../../../ui/kit/controls/RadioButton';
import { PagedList } from '../../../ui/kit/lists/PagedList';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { StatusBadge } from '../../orders/StatusLabel';
import { choiceTileStylesUpdater, VISIBLE_PLANS } from '../../payment/choiceTileStyles';
import { describeCard, describeExpiry } from '../../payment/describeCard';

interface Props {
  readonly cards: readonly CustomerPaymentMethod[];
  readonly selected: CustomerPaymentMethod | undefined;
  /** With which the subscription is paid now. */
  readonly currentId?: number;
  readonly label: string;
  readonly onSelect: (card: CustomerPaymentMethod) => void;
}

export const CARD_TILE = box(size(360, 240), size(210, 130));

/** The cards that the provider keeps, to choose from. */
export function CardList({ cards, selected, currentId, label, onSelect }: Props) {
  const { t } = useTranslation();
  const { capitalize } = useLocalized();
  const styles = useStyles(choiceTileStylesUpdater);
  const items = useMemo(() => cards.map((method) => ({ id: `${method.id}`, method })), [cards]);
  const renderItem = useCallback(
    ({ method }: { readonly method: CustomerPaymentMethod }, isSelected: boolean) => (
      <View style={[styles.tile, isSelected && styles.chosenTile]}>
        <ZorvanText textType={TextType.PaymentProductTitle} numberOfLines={1} style={styles.text}>
          {describeCard(method, capitalize)}
        </ZorvanText>
        <ZorvanText textType={TextType.PaymentProductDescription} style={styles.text}>
          {describeExpiry(method, t('payments.card.expires'))}
        </ZorvanText>
        {method.id === currentId ? (
          <StatusBadge text={t('payments.card.current')} upperCase />
        ) : (
          <RadioButton selected={isSelected} />
        )}
      </View>
    ),
    [styles, capitalize, t, currentId],
  );
  return (
    <PagedList
      items={items}
      selectedId={selected && `${selected.id}`}
      tileSize={CARD_TILE}
      visibleCount={VISIBLE_PLANS}
      label={label}
      focusOnAppear
      renderItem={renderItem}
      onPress={({ method }) => onSelect(method)}
    />
  );
}
