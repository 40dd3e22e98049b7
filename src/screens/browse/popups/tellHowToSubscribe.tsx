import { mw } from '../../../core/mw';
import { addForceLTRUnicode } from '../../../i18n/directionalUnicode';
import { t } from '../../../i18n/i18n';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { MessagePopup } from '../../../ui/kit/modal/MessagePopup';

/** Whom to call for a channel that is not subscribed. Resolves when the message has been closed. */
export function tellHowToSubscribe(): Promise<void> {
  const contactPhone = mw.configuration.getPhoneForActivity('channel_subscribe');
  return askInDialog((answer) => (
    <MessagePopup
      visible
      title={t('epg.howToSubscribe')}
      message={
        contactPhone
          ? t('common.notSubscribedMessage', { contactPhone: addForceLTRUnicode(contactPhone) })
          : t('newMediaDetails.howToPopup.subscribe.message')
      }
      negativeLabel={t('common.close')}
      onClose={() => answer(undefined)}
    />
  ));
}
