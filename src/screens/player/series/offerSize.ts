import { dimensions } from '../../../ui/foundation/dimensions';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';

/** On big screens. */
export const offerPictureWidth = 480;

/** What it covers of a big screen's lower end. */
export const offerHeight =
  dimensions.videoSize(offerPictureWidth).height +
  laterDimensions.player.bigScreenPadding.bottom +
  dimensions.margins.large;
