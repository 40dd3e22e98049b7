import { useState } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { Popup } from '../../../ui/kit/modal/Popup';
import { popupReversedActions } from '../../../ui/kit/modal/PopupAction';
import { YunoCardForm } from '../../payment/gateways/YunoCardForm';
import type { AddCardPopupProps } from './AddCardPopup';

const styles = createStyles({ form: { width: '100%', maxWidth: dimensions.popup.width } });

export function YunoAddCardPopup({ onSuccess, onError, onCancel }: AddCardPopupProps) {
  const { t } = useTranslation();
  const [form, setForm] = useState<{ submit(): void }>();
  const [isStoring, setIsStoring] = useState(false);
  const leave = () => {
    if (!isStoring) onCancel();
  };
  return (
    <Popup
      visible
      title={t('payments.method.addCardPopupTitle')}
      actions={popupReversedActions}
      positiveLabel={t('payments.method.add')}
      menuButtonDisabled={[!form || isStoring, isStoring]}
      menuButtonLoading={[isStoring]}
      // A swipe belongs to the provider's form.
      dismissable={false}
      onPositive={form?.submit}
      onNegative={leave}
      onModalClose={leave}
    >
      <View style={styles.form}>
        <YunoCardForm
          onReady={setForm}
          onStoring={() => setIsStoring(true)}
          onSuccess={onSuccess}
          onFailure={onError}
        />
      </View>
    </Popup>
  );
}
