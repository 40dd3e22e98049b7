import { useEffect, useRef } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { describeRefusal } from '../../../i18n/wording/paymentErrors';
import { View } from '../../../ui/foundation/elements/View';
import { FaultText } from '../../../ui/frame/form/fields/FaultText';

/** Why a provider's fields have taken no payment, under them. */
export function RefusalText({ refusal }: { readonly refusal: unknown }) {
  const { t } = useTranslation();
  const view = useRef<HTMLElement>(null);
  // On a phone it would come out of sight, or where the form fades out above its buttons.
  useEffect(() => {
    if (refusal) view.current?.scrollIntoView({ block: 'center' });
  }, [refusal]);
  if (!refusal) return null;
  return (
    <View ref={view}>
      <FaultText dataKey="payment" text={describeRefusal(refusal, t)} />
    </View>
  );
}
