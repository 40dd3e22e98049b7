import { useTranslation } from '../../../i18n/useTranslation';
import type { ProductObject } from '../../../model/media/ProductObject';
import { isBigScreen } from '../../../platform/flags';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';
import { PackageColumn } from './PackageColumn';
import { PackageHalves } from './PackageHalves';
import type { PackageChange } from './packages';
import { describeEnd, describePrice } from './packages';

interface Props {
  readonly product: ProductObject;
  readonly change?: PackageChange;
  readonly onChange: () => void;
  readonly onClose: () => void;
}

const styles = createStyles({ edgeless: { paddingHorizontal: 0, paddingTop: 0, paddingBottom: 0 } });

export function UpsellDetails({ product, change, onChange, onClose }: Props) {
  const { t } = useTranslation();
  const { name, isEntitled } = product;
  const heading = isBigScreen
    ? { accessibilityLabel: name, width: 1300, childrenContainerStyle: styles.edgeless }
    : {
        title: name,
        subtitleType: TextType.UpsellPopupPriceValue,
        subtitle: describeEnd(product, t) ?? (isEntitled ? undefined : describePrice(product, t)),
      };
  return (
    <MessagePopup
      visible
      reverseActions
      focusPositiveAction
      {...heading}
      positiveLabel={t(change === 'unsubscribe' ? 'subscription.unsubscribeButton' : 'subscription.purchaseButton')}
      negativeLabel={t('common.close')}
      onPositive={change && onChange}
      onNegative={onClose}
      onModalClose={onClose}
      testID="modal_package"
    >
      {isBigScreen ? <PackageHalves product={product} /> : <PackageColumn product={product} />}
    </MessagePopup>
  );
}
