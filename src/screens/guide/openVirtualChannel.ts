import { AppRoutes } from '../../core/AppRoutes';
import { notSupported } from '../../core/errors';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { SoftLinkType } from '../../model/media/mediaTypes';
import { ContentLocation } from '../../playback/playerEvents';
import { openMediaDetailsWithSoftlink } from '../../ui/frame/navigation/destinations';
import type { Dispatcher } from '../../ui/frame/navigation/navigators';
import { navigateDynamic } from '../../ui/frame/navigation/navigators';

/** Follows the link that such a channel has in place of a stream. Rejects where it can't be opened. */
export async function openVirtualChannel(navigation: Dispatcher, { softlink }: ChannelObject): Promise<void> {
  if (softlink?.type === SoftLinkType.ToExternal) return mw.system.openLink(softlink.id);
  if (softlink?.type === SoftLinkType.ToCategory) return navigateDynamic(navigation, AppRoutes.MediaGrid, { softlink });
  if (softlink?.type !== SoftLinkType.ToTitle) {
    throw notSupported(`Opening a link of the type ${softlink?.type}`);
  }
  openMediaDetailsWithSoftlink(navigation, softlink, ContentLocation.EPG);
}
