import { HOUR_MS } from '../../../core/time';
import { dimensions } from '../../../ui/foundation/dimensions';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { size } from '../../../ui/foundation/scales';

/** A phone in the hand would show less than half an hour at a tablet's scale. */
export const pointsPerHour = size(600, 315, 630);
export const pointsPerMillisecond = pointsPerHour / HOUR_MS;

export const epgItemHeight = size(80, 64, 72);
export const channelsContainerWidth = size(320, 75, 150);
export const channelLogoHeight = size(63, 32, 45);
export const { timeBarHeight } = laterDimensions.epg;

/** Where the guide's channels begin, for whatever stands above them. */
export const channelNameMarginLeft = dimensions.screen.container.paddingHorizontal;
