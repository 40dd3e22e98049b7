import { AppRoutes } from '../../core/AppRoutes';
import { notSupported } from '../../core/errors';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';
import { SoftLinkType } from '../../model/media/mediaTypes';
import { ContentLocation } from '../../playback/playerEvents';
import { openMediaDetailsWithSoftlink } from '../../ui/frame/navigation/destinations';
import type { Dispatcher } from '../../ui/frame/navigation/navigators';
import { navigateDynamic } from '../../ui/frame/navigation/navigators';
import { ports } from '../../ui/frame/ports';
import { offerAppStore } from '../browse/popups/offerAppStore';

/** Follows the link that such a channel has in place of a stream. Rejects one of an unknown type. */
export async function openVirtualChannel(navigation: Dispatcher, channel: ChannelObject): Promise<void> {
  const { softlink } = channel;
  switch (softlink?.type) {
    case SoftLinkType.ToTitle:
      // The title asks for the PIN itself.
      return openMediaDetailsWithSoftlink(navigation, softlink, ContentLocation.EPG);
    case SoftLinkType.ToCategory:
      if (await isOpen(channel)) navigateDynamic(navigation, AppRoutes.MediaGrid, { softlink });
      return;
    case SoftLinkType.ToExternal:
      if (await isOpen(channel)) await openOutside(softlink.id);
      return;
    default:
      throw notSupported(`Opening a link of the type ${softlink?.type}`);
  }
}

const isOpen = async (channel: ChannelObject) => !channel.isBlocked() || ports.unlock(channel);

async function openOutside(link: string): Promise<void> {
  try {
    await mw.system.openLink(link);
  } catch (error) {
    Log.warn('VirtualChannel', `${link} could not be opened`, error);
    await offerAppStore();
  }
}
