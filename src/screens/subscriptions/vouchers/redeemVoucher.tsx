import { mw } from '../../../core/mw';
import { isChannel } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import { ContentLocation } from '../../../playback/playerEvents';
import { openMediaDetails } from '../../../ui/frame/navigation/destinations';
import type { Ports } from '../../../ui/frame/ports';
import { askInDialog } from '../../../ui/kit/modal/askInDialog';
import { offerSignIn } from '../../browse/popups/offerSignIn';
import { VoucherRedeem } from './VoucherRedeem';

export const redeemVoucher: Ports['redeemVoucher'] = async (navigation, signIn) => {
  if (mw.customer.isAnonymous) return offerSignIn('common.accountNeededPopupMessage', signIn);
  const chosen = await askInDialog<MediaObject | undefined>((answer) => <VoucherRedeem onClose={answer} />, {
    stays: true,
  });
  // Channels have no page.
  if (chosen && !isChannel(chosen)) openMediaDetails(navigation, chosen, ContentLocation.VoucherRedemption);
};
