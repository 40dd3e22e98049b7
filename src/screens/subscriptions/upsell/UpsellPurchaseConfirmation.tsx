import { escapeHtml } from '../../../core/escapeHtml';
import { useTranslation } from '../../../i18n/useTranslation';
import type { ProductObject } from '../../../model/media/ProductObject';
import { dimensions } from '../../../ui/foundation/dimensions';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { RichText } from '../../../ui/kit/text/RichText';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { describePrice } from './packages';

const stylesUpdater = new LaterStylesUpdater(({ popup }) =>
  createStyles({ name: { color: popup.text, textAlign: 'center', marginTop: dimensions.margins.large } }),
);

/** What will stand on the bill, and for what. */
export function UpsellPurchaseConfirmation({ product }: { readonly product: ProductObject }) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const value = `<b>${escapeHtml(describePrice(product, t))}</b>`;
  const text = t('subscription.purchaseConfirmationPopupMessage', { value });
  return (
    <>
      <RichText htmlContent={`<p class="ql-align-center">${text}</p>`} textType={TextType.DialogMessage} />
      <ZorvanText textType={TextType.DialogTitle} style={styles.name}>
        {product.name}
      </ZorvanText>
    </>
  );
}
